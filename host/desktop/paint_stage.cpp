#include "host/desktop/view.h"

#include <algorithm>
#include <cmath>

namespace {

colour shade(colour c, double f) {
    const auto n = [f](int v) { return std::clamp(int(v * f), 0, 255); };
    return {n(c.r), n(c.g), n(c.b), c.a};
}
colour tint(std::string_view strName) {
    constexpr colour cloths[] = {{70, 120, 200}, {190, 70, 70}, {80, 150, 90}, {150, 90, 180}, {200, 140, 50}, {60, 150, 160}};
    return cloths[std::hash<std::string_view>{}(strName) % std::size(cloths)];
}

// The buildings of the city: all are created at the origin, each model knows its own place.
struct house {
    std::string_view strFile;
    double x, z, w, h;
    colour wall, roof;
};
constexpr house houses[] = {
    {"zhucheng002", -2.5, 4.6, 2.0, 1.5, {226, 196, 150}, {176, 74, 52}},  {"zhucheng003", 2.6, 4.9, 2.1, 1.7, {214, 206, 190}, {64, 104, 160}},
    {"zhucheng004", 0, 13.5, 3.6, 2.8, {232, 220, 196}, {196, 148, 54}},   {"zhucheng005", -4.1, 10.2, 2.4, 1.8, {224, 190, 160}, {96, 140, 80}},
    {"zhucheng006", 4.1, 10.2, 2.3, 2.3, {206, 196, 226}, {124, 84, 172}},
};

struct painter {
    canvas& to;
    const stage& scene;

    point at(double x, double y, double z) const {
        const auto p = scene.project({x, y, z});
        return {p.x, p.y};
    }

    void paintHouse(const house& b) const {
        const double x0 = b.x - b.w / 2, x1 = b.x + b.w / 2, z1 = b.z + b.w * 0.8, zRidge = (b.z + z1) / 2, h = b.h * 0.62, e = 0.15;
        const double xSide = b.x < 0 ? x1 : x0;
        to.shape({at(x0 - 0.2, 0, b.z - 0.3), at(x1 + 0.2, 0, b.z - 0.3), at(x1 + 0.3, 0, z1), at(x0 - 0.3, 0, z1)}, {40, 60, 30, 70});
        to.shape({at(xSide, 0, b.z), at(xSide, h, b.z), at(xSide, b.h, zRidge), at(xSide, h, z1), at(xSide, 0, z1)}, shade(b.wall, 0.7));
        to.shape({at(x0, 0, b.z), at(x1, 0, b.z), at(x1, h, b.z), at(x0, h, b.z)}, b.wall);
        const double d = b.w * 0.1;
        to.shape({at(b.x - d, 0, b.z), at(b.x + d, 0, b.z), at(b.x + d, h * 0.62, b.z), at(b.x - d, h * 0.62, b.z)}, {92, 58, 34});
        for (const double x : {b.x - b.w * 0.3, b.x + b.w * 0.3})
            to.shape({at(x - d, h * 0.35, b.z), at(x + d, h * 0.35, b.z), at(x + d, h * 0.7, b.z), at(x - d, h * 0.7, b.z)}, {255, 226, 130});
        to.shape({at(x0 - e, b.h, zRidge), at(x1 + e, b.h, zRidge), at(x1 + e, h - 0.1, z1 + e), at(x0 - e, h - 0.1, z1 + e)}, shade(b.roof, 0.7));
        to.shape({at(x0 - e, h - 0.12, b.z - e * 2), at(x1 + e, h - 0.12, b.z - e * 2), at(x1 + e, b.h, zRidge), at(x0 - e, b.h, zRidge)}, b.roof);
    }

    void tree(point p, double n) const {
        to.disc(p.x, p.y, n * 0.45, n * 0.12, {0, 0, 0, 60});
        to.line(p, {p.x, p.y - n * 0.5}, n * 0.14, {96, 70, 44});
        for (const double f : {0.0, 0.35, 0.7})
            to.shape({{p.x - n * (0.55 - f * 0.35), p.y - n * (0.35 + f)}, {p.x + n * (0.55 - f * 0.35), p.y - n * (0.35 + f)}, {p.x, p.y - n * (1.1 + f)}}, shade({52, 104, 70}, 1 + f * 0.5));
    }

    // Sky above the camera's horizon, grass below it.
    double paintLand() const {
        const double nHorizon = scene.project({scene.eye.x + (scene.target.x - scene.eye.x) * 1e6, scene.eye.y, scene.eye.z + (scene.target.z - scene.eye.z) * 1e6}).y;
        to.box({0, 0, scene.width, scene.height}, 0, {158, 196, 112}, {88, 136, 76});
        if (nHorizon <= 0) return nHorizon;
        to.box({0, 0, scene.width, nHorizon}, 0, {92, 158, 222}, {232, 232, 212});
        to.disc(500, nHorizon * 0.4, 34, 34, {255, 246, 206});
        for (const point cloud : {point{120, 0.34}, {330, 0.5}, {560, 0.62}})
            for (int i = -1; i <= 1; ++i) to.disc(cloud.x + i * 34, nHorizon * cloud.y - (i == 0) * 10, 36, 17, {255, 255, 255, 190});
        for (int i = 0; i < 5; ++i) to.disc(i * 170 - 20, nHorizon + 20, 150, 66 + i * 37 % 50, {130, 168, 158});
        to.box({0, nHorizon, scene.width, scene.height - nHorizon}, 0, {146, 184, 104}, {78, 122, 66});
        return nHorizon;
    }

    void paintCity() const {
        const colour path{226, 208, 168};
        to.shape({at(-1.1, 0, -3), at(1.1, 0, -3), at(0.9, 0, 13.5), at(-0.9, 0, 13.5)}, path);
        to.shape({at(-4.6, 0, 6.9), at(4.6, 0, 6.9), at(4.6, 0, 8.1), at(-4.6, 0, 8.1)}, path);
        const auto plaza = scene.project({0, 0, 7.5});
        to.disc(plaza.x, plaza.y, plaza.n * 1.9, plaza.n * 1.1, path);
        to.disc(plaza.x, plaza.y, plaza.n * 0.9, plaza.n * 0.5, {150, 146, 140}), to.disc(plaza.x, plaza.y - 4, plaza.n * 0.75, plaza.n * 0.4, {110, 190, 226});
        to.line({plaza.x, plaza.y}, {plaza.x, plaza.y - plaza.n * 0.7}, 9, {176, 172, 164}), to.disc(plaza.x, plaza.y - plaza.n * 0.75, 16, 7, {190, 226, 244});
        for (const point p : {point{-5.6, 15}, {-4.2, 16}, {4.3, 16}, {5.7, 15}, {-2.9, 17.5}, {3, 17.5}, {-2.35, 1.1}, {-1.95, 0.2}, {2.4, 0.9}, {2, 0.1}}) {
            const auto spot = scene.project({p.x, 0, p.y});
            tree({spot.x, spot.y}, spot.n * 0.8);
        }
    }

    void paintField(double nHorizon) const {
        for (int i = 0; i < 9; ++i) tree({i * 83 % 640 + 10.0, nHorizon + 6 + i * 7 % 14}, 26 + i * 13 % 18);
        const auto middle = scene.project({0, -1.85, 0});
        to.disc(middle.x, middle.y, middle.n * 3.2, middle.n * 0.95, {206, 190, 134, 150});
    }

    // Drawn in world units around the feet; x points to where the figure looks.
    void paintFighter(const object& o) const {
        const double t = o.fPassed, fBeat = std::sin(t * 4) * 0.015;
        const bool bMonster = o.strFile.starts_with("gw"), bStrike = o.strAnimation.starts_with("attack") || o.strAnimation.starts_with("skill");
        const double fStrike = bStrike ? std::sin(std::min(t / 0.8, 1.0) * M_PI) : 0, fLean = o.strAnimation == "hit" ? -0.12 : 0.18 * fStrike;
        const colour cloth = tint(o.units.empty() ? o.strFile : o.units.front()), skin{250, 214, 180}, dark{50, 36, 40};
        const auto spot = [&](double x, double y) { return point{x + fLean * y, -y}; };

        if (bMonster) {
            to.disc(fLean * 0.5, -0.5 - fBeat, 0.52, 0.5 + fBeat, shade(cloth, 0.8));
            to.disc(fLean * 0.5, -0.56 - fBeat, 0.44, 0.4, cloth);
            for (const double x : {-0.28, 0.28}) to.shape({spot(x - 0.1, 0.88), spot(x + 0.1, 0.88), spot(x * 1.5, 1.22)}, {240, 226, 190});
            for (const double x : {0.08, 0.36}) to.disc(x + fLean * 0.6, -0.62, 0.1, 0.12, {255, 255, 255}), to.disc(x + 0.04 + fLean * 0.6, -0.62, 0.05, 0.07, dark);
            to.line(spot(0.1, 0.36), spot(0.36, 0.4), 0.05, dark);
            return;
        }
        to.line(spot(-0.14, 0.05), spot(-0.1, 0.4), 0.15, dark), to.line(spot(0.16, 0.05), spot(0.1, 0.4), 0.15, dark);
        to.shape({spot(-0.2, 0.85), spot(-0.42, 0.2), spot(-0.1, 0.3)}, shade(cloth, 0.6));
        to.shape({spot(-0.26, 0.3), spot(0.26, 0.3), spot(0.2, 0.88 + fBeat), spot(-0.2, 0.88 + fBeat)}, cloth);
        to.line(spot(-0.22, 0.4), spot(0.24, 0.4), 0.07, {230, 190, 90});
        const double turn = -0.6 + fStrike * 1.7;
        const point hand = spot(0.34 + 0.1 * fStrike, 0.55 + 0.12 * fStrike), tip{hand.x + std::sin(turn + 0.9) * 0.8, hand.y - std::cos(turn + 0.9) * 0.8};
        to.line(hand, tip, 0.07, {214, 224, 236}), to.line(spot(0.16, 0.8), hand, 0.11, shade(cloth, 1.15)), to.disc(hand.x, hand.y, 0.07, 0.07, skin);
        const point head = spot(0.02, 1.14 + fBeat);
        to.disc(head.x - 0.03, head.y - 0.03, 0.31, 0.31, {92, 58, 40});
        to.disc(head.x + 0.05, head.y + 0.05, 0.24, 0.22, skin);
        to.disc(head.x + 0.08, head.y + 0.04, 0.03, 0.05, dark), to.disc(head.x + 0.2, head.y + 0.04, 0.03, 0.05, dark);
    }

    void paintObject(const object& o) const {
        const auto p = scene.project(o.pos);
        if (p.n <= 0) return;
        const double fAlpha = o.materials.contains("Dead_FadeOut") ? std::max(0.0, 1 - o.fPassed / 0.5) : 1, n = p.n * o.scale;
        if (o.strFile.starts_with("eft")) {
            to.disc(p.x, p.y, n * 0.45, n * 0.45, {255, 180, 60, 70}), to.disc(p.x, p.y, n * 0.3, n * 0.3, {255, 210, 90, 150}), to.disc(p.x, p.y, n * 0.17, n * 0.17, {255, 250, 220});
            return;
        }
        to.disc(p.x, p.y, n * 0.5, n * 0.14, {0, 0, 0, 80});
        for (const auto& effect : o.effects) to.disc(p.x, p.y, n * 0.62, n * 0.2, [c = tint(effect)] { return colour{c.r, c.g, c.b, 150}; }());
        const bool bLeft = std::cos(o.yaw / 65535 * 2 * M_PI) < 0;
        to.enter(p.x, p.y, n, fAlpha);
        to.mirror(bLeft);
        paintFighter(o);
        to.leave();
        if (o.materials.contains("black")) to.disc(p.x, p.y - n * 0.6, n * 0.5, n * 0.8, {0, 0, 0, 120});
    }
};

} // namespace

void paintStage(canvas& to, const stage& scene) {
    const painter all{to, scene};
    const double nHorizon = all.paintLand();
    scene.strScene == "zhucheng" ? all.paintCity() : all.paintField(nHorizon);
    std::vector<const object*> figures;
    std::vector<const house*> standing;
    for (const auto& [id, o] : scene.objects)
        if (const auto b = std::ranges::find_if(houses, [&](const house& b) { return o.strFile.starts_with(b.strFile); }); b != std::end(houses)) standing.push_back(b);
        else if (!o.bInWidget && !o.strFile.starts_with("zhucheng") && !o.strFile.starts_with("field")) figures.push_back(&o);
    std::ranges::sort(standing, std::greater{}, &house::z);
    std::ranges::sort(figures, std::greater{}, [](const object* o) { return o->pos.z; });
    for (const auto b : standing) all.paintHouse(*b);
    for (const auto o : figures) all.paintObject(*o);
}
