// The 3D scene: the login's castle, the city, the dream land, the career hall and the battlefields of six lands, with all that stands there.
#include "host/desktop/figures.h"
#include "host/desktop/view.h"

#include <algorithm>
#include <cmath>

namespace {

// Alpha passes through unchanged and the clamp lets f exceed 1: the ridge of a roof with red 176
// is drawn at 1.25, giving 220, while 250 would stop at 255.
colour shade(colour c, double f) {
    const auto n = [f](int v) { return std::clamp(static_cast<int>(v * f), 0, 255); };
    return {n(c.r), n(c.g), n(c.b), c.a};
}

// The buildings of the city: all are created at the origin, each model knows its own place.
struct house {
    // Compared as a prefix of the object's file name, in paintStage and in pickObject alike, so a
    // longer name with this beginning matches too.
    std::string_view strFile;
    // x is the middle of the house and z its front wall; w is the width and h the height of the
    // ridge, not of the walls. pickObject builds its click area from the same four numbers, so
    // moving a house here moves both.
    double x, z, w, h;
    colour wall, roof;
};
// The rows need no order by depth, since paintStage sorts what it found. The first matching prefix
// wins, so no name here may be the beginning of a later one.
constexpr house houses[] = {
    {"zhucheng002", -2.5, 4.6, 2.0, 1.5, {226, 196, 150}, {176, 74, 52}},  {"zhucheng003", 2.6, 4.9, 2.1, 1.7, {214, 206, 190}, {64, 104, 160}},
    {"zhucheng004", 0, 13.5, 3.6, 2.8, {232, 220, 196}, {196, 148, 54}},   {"zhucheng005", -4.1, 10.2, 2.4, 1.8, {224, 190, 160}, {96, 140, 80}},
    {"zhucheng006", 4.1, 10.2, 2.3, 2.3, {206, 196, 226}, {124, 84, 172}},
};

// What grows or stands around a battlefield.
enum class growth { pine, oak, rock, reed, snowy, pillar };
struct land {
    std::string_view strFile;
    // The arena colours carry an alpha below 255, so the ground and its tufts show through the
    // disc.
    colour skyTop, skyLow, groundFar, groundNear, hill, arena;
    growth eGrowth;
    // Also thickens the clouds, from alpha 70 to 190. The pillar land does not use it: it has its
    // own moon and stars and no clouds.
    bool bSun;
};
constexpr land lands[] = {
    {"yuanye", {92, 158, 222}, {232, 232, 212}, {146, 184, 104}, {78, 122, 66}, {130, 168, 158}, {206, 190, 134, 150}, growth::pine, true},
    {"senlin", {62, 104, 110}, {176, 206, 184}, {88, 134, 88}, {40, 76, 54}, {84, 128, 116}, {128, 150, 100, 150}, growth::oak, false},
    {"xiagu", {222, 130, 74}, {252, 220, 160}, {206, 136, 88}, {142, 78, 52}, {190, 104, 70}, {226, 170, 116, 150}, growth::rock, true},
    {"zhaoze", {60, 76, 96}, {150, 164, 140}, {104, 120, 84}, {54, 66, 52}, {86, 104, 100}, {96, 116, 110, 160}, growth::reed, false},
    {"xueshan", {132, 176, 220}, {236, 244, 250}, {236, 242, 250}, {184, 204, 228}, {176, 198, 224}, {214, 226, 240, 190}, growth::snowy, true},
    {"wangzuo", {30, 20, 52}, {110, 62, 110}, {78, 62, 96}, {34, 26, 48}, {58, 40, 78}, {112, 86, 130, 150}, growth::pillar, false},
};

// Holds only references, so it must not outlive the canvas and the stage it was made from.
struct painter {
    canvas& to;
    const stage& scene;

    // Drops the scale n of the projection. Code that sizes things by distance, or must know
    // whether a spot lies ahead of the camera, calls scene.project itself.
    point at(double x, double y, double z) const {
        const auto p = scene.project({x, y, z});
        return {p.x, p.y};
    }
    // Projects a point at eye height, a million times the flat way from eye to target ahead. So
    // far off, it falls on the horizon line, and tilting the camera moves the result up or down
    // the screen.
    double horizon() const {
        const auto ahead = point3{scene.target.x - scene.eye.x, 0, scene.target.z - scene.eye.z};
        return scene.project({scene.eye.x + ahead.x * 1e6, scene.eye.y, scene.eye.z + ahead.z * 1e6}).y;
    }

    // There is no depth test, so the order of the shapes decides what hides what: shadow, side
    // wall, front wall with its beams, door and windows, then the rear and the front slope of the
    // roof.
    void paintHouse(const house& b) const {
        // For zhucheng002, with x -2.5, z 4.6, w 2.0 and h 1.5, the walls run from x -3.5 to -1.5
        // and z 4.6 to 6.2, the ridge lies at z 5.4 and the walls end at height 0.93. e is how far
        // the roof juts out.
        const double x0 = b.x - b.w / 2, x1 = b.x + b.w / 2, z1 = b.z + b.w * 0.8, zRidge = (b.z + z1) / 2, h = b.h * 0.62, e = 0.15;
        // Only the side wall that faces the middle of the street is drawn: a house at x below 0
        // shows its right one. The other would be hidden behind the front as long as the camera
        // stays near x 0.
        const double xSide = b.x < 0 ? x1 : x0;
        to.shape({at(x0 - 0.2, 0, b.z - 0.3), at(x1 + 0.2, 0, b.z - 0.3), at(x1 + 0.3, 0, z1), at(x0 - 0.3, 0, z1)}, {40, 60, 30, 70});
        // Five corners, because the side wall runs up into a gable under the ridge.
        to.shape({at(xSide, 0, b.z), at(xSide, h, b.z), at(xSide, b.h, zRidge), at(xSide, h, z1), at(xSide, 0, z1)}, shade(b.wall, 0.7));
        to.shape({at(x0, 0, b.z), at(x1, 0, b.z), at(x1, h, b.z), at(x0, h, b.z)}, b.wall);
        for (const double x : {x0 + 0.04, x1 - 0.04}) to.line(at(x, 0, b.z), at(x, h, b.z), 5, shade(b.wall, 0.55));
        to.line(at(x0, 0.03, b.z), at(x1, 0.03, b.z), 5, shade(b.wall, 0.55));
        const double d = b.w * 0.1;
        // d is half the width of the door, so the door takes a fifth of the front; the windows
        // below use the same d.
        to.shape({at(b.x - d, 0, b.z), at(b.x + d, 0, b.z), at(b.x + d, h * 0.62, b.z), at(b.x - d, h * 0.62, b.z)}, {92, 58, 34});
        for (const double x : {b.x - b.w * 0.3, b.x + b.w * 0.3}) {
            to.shape({at(x - d, h * 0.35, b.z), at(x + d, h * 0.35, b.z), at(x + d, h * 0.7, b.z), at(x - d, h * 0.7, b.z)}, {255, 226, 130});
            to.line(at(x, h * 0.35, b.z), at(x, h * 0.7, b.z), 3, {150, 104, 60});
        }
        // The rear slope goes first, so that the front slope covers it where both meet on the
        // screen.
        to.shape({at(x0 - e, b.h, zRidge), at(x1 + e, b.h, zRidge), at(x1 + e, h - 0.1, z1 + e), at(x0 - e, h - 0.1, z1 + e)}, shade(b.roof, 0.7));
        to.shape({at(x0 - e, h - 0.12, b.z - e * 2), at(x1 + e, h - 0.12, b.z - e * 2), at(x1 + e, b.h, zRidge), at(x0 - e, b.h, zRidge)}, b.roof);
        for (const double f : {0.33, 0.66}) {
            // y and z move by the same share f from the front eaves to the ridge, which keeps the
            // row of tiles on the slope. For zhucheng002 and f 0.33 that is y 1.04 and z 4.66,
            // between the eaves at 0.81 and 4.3 and the ridge at 1.5 and 5.4.
            const double y = h - 0.12 + (b.h - h + 0.12) * f, z = b.z - e * 2 + (zRidge - b.z + e * 2) * f;
            to.line(at(x0 - e, y, z), at(x1 + e, y, z), 2.5, shade(b.roof, 0.8));
        }
        to.line(at(x0 - e, b.h, zRidge), at(x1 + e, b.h, zRidge), 6, shade(b.roof, 1.25));
    }

    // p is the foot on the screen and n a size in pixels, both already projected by the caller.
    // Each part is a multiple of n, and since y grows downwards, up is minus.
    void paintGrowth(growth eGrowth, point p, double n) const {
        to.disc(p.x, p.y, n * 0.45, n * 0.12, {0, 0, 0, 60});
        switch (eGrowth) {
        case growth::pine: case growth::snowy: {
            const colour leaf = eGrowth == growth::pine ? colour{52, 104, 70} : colour{112, 150, 160};
            to.line(p, {p.x, p.y - n * 0.5}, n * 0.14, {96, 70, 44});
            // Three tiers from the bottom up, each overlapping the one below: their tips lie at
            // 1.1, 1.45 and 1.8 n, and they grow narrower and lighter with f.
            for (const double f : {0.0, 0.35, 0.7}) {
                to.shape({{p.x - n * (0.55 - f * 0.35), p.y - n * (0.35 + f)}, {p.x + n * (0.55 - f * 0.35), p.y - n * (0.35 + f)}, {p.x, p.y - n * (1.1 + f)}}, shade(leaf, 1 + f * 0.5));
                // The cap shares the tip of its tier and takes the top 0.3 of its 0.75 height. Its
                // half width is therefore 0.4 of the tier's, 0.22 against 0.55 at the bottom one;
                // change one and the snow no longer meets the edges.
                if (eGrowth == growth::snowy) to.shape({{p.x - n * (0.22 - f * 0.14), p.y - n * (0.8 + f)}, {p.x + n * (0.22 - f * 0.14), p.y - n * (0.8 + f)}, {p.x, p.y - n * (1.1 + f)}}, {250, 252, 255});
            }
            return;
        }
        case growth::oak:
            to.line(p, {p.x, p.y - n * 0.9}, n * 0.2, {78, 58, 42});
            // leaf.y serves as height and as brightness: the top disc at 1.45 is drawn at 1.16,
            // the one at 1.05 at 0.84. That dark one comes last and lies in front.
            for (const point leaf : {point{-0.4, 1.1}, {0.4, 1.15}, {0, 1.45}, {0, 1.05}}) to.disc(p.x + leaf.x * n, p.y - leaf.y * n, n * 0.45, n * 0.38, shade({44, 92, 62}, leaf.y * 0.8));
            return;
        case growth::rock:
            to.shape({{p.x - n * 0.6, p.y}, {p.x + n * 0.6, p.y}, {p.x + n * 0.4, p.y - n * 0.9}, {p.x - n * 0.1, p.y - n * 1.3}, {p.x - n * 0.45, p.y - n * 0.7}}, {168, 88, 58});
            // The lighter face reuses the right-hand corners of the outline above, so both must be
            // changed together.
            to.shape({{p.x + n * 0.1, p.y}, {p.x + n * 0.6, p.y}, {p.x + n * 0.4, p.y - n * 0.9}, {p.x - n * 0.1, p.y - n * 1.3}}, {196, 112, 74});
            return;
        case growth::reed:
            for (int i = -2; i <= 2; ++i) {
                // The tops spread twice as wide as the feet, and the outer reeds are shorter: 1.1
                // n in the middle, 0.8 n at both ends.
                const point top{p.x + i * n * 0.2, p.y - n * (1.1 - std::abs(i) * 0.15)};
                to.line({p.x + i * n * 0.1, p.y}, top, n * 0.06, {98, 122, 72}), to.line(top, {top.x, top.y + n * 0.25}, n * 0.13, {104, 74, 50});
            }
            return;
        case growth::pillar:
            to.box({p.x - n * 0.28, p.y - n * 1.9, n * 0.56, n * 1.9}, 2, {132, 112, 158}, {72, 58, 98});
            // The capital reaches from 1.83 to 2.05 n and so overlaps the top of the shaft at 1.9.
            to.box({p.x - n * 0.4, p.y - n * 2.05, n * 0.8, n * 0.22}, 2, {164, 142, 190}, {120, 98, 150});
            to.disc(p.x, p.y - n * 2.25, n * 0.16, n * 0.24, {190, 120, 255, 200});
            return;
        }
    }

    // The sky keeps at least one pixel of height, even when the horizon lies above the screen.
    void paintSky(colour top, colour low, double nHorizon) const {
        to.box({0, 0, scene.width, std::max(nHorizon, 1.0)}, 0, top, low);
    }
    void paintClouds(double nHorizon, colour ink) const {
        for (const point cloud : {point{120, 0.34}, {330, 0.5}, {560, 0.62}}) {
            // Each cloud wraps between 100 left of the screen and 100 right of it. Its three puffs
            // reach 70 from the centre, so the jump back happens out of sight.
            const double x = std::fmod(cloud.x + scene.fTime * 3, scene.width + 200) - 100;
            for (int i = -1; i <= 1; ++i) to.disc(x + i * 34, nHorizon * cloud.y - (i == 0) * 10, 36, 17, ink);
        }
    }

    // Everything up to leave is drawn under fLight, so a darkened land dims as a whole; the
    // figures come later, with a light of their own.
    void paintField(const land& here, double fLight) const {
        // The floor of 60 also keeps the remainder for the stars below from dividing by zero: 0.7
        // of it is still 42.
        const double nHorizon = std::max(horizon(), 60.0);
        to.enter(0, 0, 1, {.light = fLight});
        paintSky(here.skyTop, here.skyLow, nHorizon);
        if (here.eGrowth == growth::pillar) {
            // The second disc has the colour of the upper sky and covers part of the first, which
            // leaves a crescent.
            to.disc(500, nHorizon * 0.36, 40, 40, {246, 226, 250}), to.disc(484, nHorizon * 0.34, 36, 36, here.skyTop);
            // Multiplying and taking the remainder scatters the stars without a random source, so
            // they stay in place from frame to frame. The same trick places hills, plants and
            // tufts.
            for (int i = 0; i < 24; ++i) to.disc(i * 137 % 640, i * 61 % static_cast<int>(nHorizon * 0.7), 1.6, 1.6, {255, 255, 255, 170});
        } else if (here.bSun) {
            to.disc(500, nHorizon * 0.4, 46, 46, {255, 246, 206, 90}), to.disc(500, nHorizon * 0.4, 34, 34, {255, 246, 206});
        }
        if (here.eGrowth != growth::pillar) paintClouds(nHorizon, {255, 255, 255, here.bSun ? 190 : 70});
        for (int i = 0; i < 5; ++i) {
            // The remainder is taken before 66 is added, so the five heights are 66, 103, 90, 77
            // and 114.
            const double x = i * 170 - 20, h = 66 + i * 37 % 50;
            // Round hills for soft lands, peaks for rock and snow. Both reach 20 below the
            // horizon, and the ground painted afterwards cuts them off in a straight line.
            if (here.eGrowth != growth::snowy && here.eGrowth != growth::rock) to.disc(x, nHorizon + 20, 150, h, here.hill);
            else to.shape({{x - 170, nHorizon + 20}, {x + 170, nHorizon + 20}, {x + 40, nHorizon - h * 1.5}, {x - 30, nHorizon - h * 1.3}}, shade(here.hill, 0.9 + i % 2 * 0.1));
            if (here.eGrowth == growth::snowy) to.shape({{x - 62, nHorizon - h * 0.9}, {x - 10, nHorizon - h * 0.7}, {x + 76, nHorizon - h}, {x + 40, nHorizon - h * 1.5}, {x - 30, nHorizon - h * 1.3}}, {252, 254, 255});
        }
        to.box({0, nHorizon, scene.width, scene.height - nHorizon}, 0, here.groundFar, here.groundNear);
        // The feet stand 6 to 19 below the horizon and the sizes run from 26 to 43. Plant 1, for
        // example, stands at x 93, 13 below the horizon, with size 39.
        for (int i = 0; i < 11; ++i) paintGrowth(here.eGrowth, {i * 83 % 640 + 10.0, nHorizon + 6 + i * 7 % 14}, 26 + i * 13 % 18);
        for (int i = 0; i < 40; ++i) {   // tufts, pebbles, snow
            // The squares of i keep the marks from forming visible rows. n grows with the distance
            // from the horizon, from 2.4 at 36 pixels below it to about 9 at 595, so near marks
            // look larger.
            const double y = nHorizon + 36 + (i * i * 23 + i * 59) % 560, x = (i * i * 37 + i * 151) % 640, n = 2 + (y - nHorizon) * 0.012;
            to.disc(x, y, n * 1.8, n * 0.7, i % 3 ? shade(here.groundNear, 0.86) : shade(here.groundFar, 1.1));
        }
        // The arena is sized by the projected scale, so it grows and shrinks with the camera,
        // unlike the scenery around it.
        const auto middle = scene.project({0, -1.85, 0});
        to.disc(middle.x, middle.y, middle.n * 3.2, middle.n * 0.95, here.arena);
        to.leave();
    }

    void paintCity() const {
        const double nHorizon = horizon();
        // Grass covers the whole screen first, because a camera that looks down steeply may have
        // no horizon in view; the sky is laid over it only when there is one.
        to.box({0, 0, scene.width, scene.height}, 0, {158, 196, 112}, {88, 136, 76});
        if (nHorizon > 0) paintSky({92, 158, 222}, {232, 232, 212}, nHorizon), paintClouds(nHorizon, {255, 255, 255, 190});
        for (int i = 0; i < 60; ++i) {   // flowers in the grass
            // The sine spreads the flowers between x -7 and 7 and gives the same place in each
            // frame; z runs from 0.4 to 18.7.
            const auto p = scene.project({std::sin(i * 12.9) * 7, 0, 0.4 + i * 0.31});
            constexpr colour petals[] = {{250, 240, 170}, {240, 170, 190}, {120, 170, 90}, {120, 170, 90}};
            // A flower the camera has already passed has no positive scale and is left out.
            if (p.n > 0) to.disc(p.x, p.y, p.n * 0.05, p.n * 0.035, petals[i % 4]);
        }
        const colour path{226, 208, 168}, edge{196, 174, 132};
        // Both roads are drawn in the edge colour first and then, narrower by 0.09 on each side,
        // in the path colour. Finishing one road before the other would draw a border across the
        // crossing.
        for (const auto& [ink, d] : {std::pair(edge, 0.09), {path, 0.0}}) {
            to.shape({at(-1.1 - d, 0, -3), at(1.1 + d, 0, -3), at(0.9 + d, 0, 13.5), at(-0.9 - d, 0, 13.5)}, ink);
            to.shape({at(-4.6, 0, 6.9 - d), at(4.6, 0, 6.9 - d), at(4.6, 0, 8.1 + d), at(-4.6, 0, 8.1 + d)}, ink);
        }
        const auto plaza = scene.project({0, 0, 7.5});
        to.disc(plaza.x, plaza.y, plaza.n * 1.97, plaza.n * 1.15, edge), to.disc(plaza.x, plaza.y, plaza.n * 1.9, plaza.n * 1.1, path);
        to.disc(plaza.x, plaza.y, plaza.n * 0.9, plaza.n * 0.5, {150, 146, 140}), to.disc(plaza.x, plaza.y - 4, plaza.n * 0.75, plaza.n * 0.4, {110, 190, 226});
        to.line({plaza.x, plaza.y}, {plaza.x, plaza.y - plaza.n * 0.7}, 9, {176, 172, 164}), to.disc(plaza.x, plaza.y - plaza.n * 0.75, 16, 7, {190, 226, 244});
        for (int i = 0; i < 10; ++i) {   // the fountain plays
            // f is the age of a drop from 0 to 1, and the ten drops are a tenth of a life apart,
            // so the stream has no gaps. Odd ones fly right, even ones left.
            const double f = std::fmod(scene.fTime * 0.9 + i * 0.1, 1), x = (i % 2 ? 1 : -1) * (10 + i * 2.2) * f;
            // The height starts at 0.75 of plaza.n, is 0.775 at half the life and ends at 0.05,
            // near the basin.
            to.disc(plaza.x + x, plaza.y - plaza.n * (0.75 + 0.8 * f * (1 - f) - 0.7 * f * f), 2.4, 2.4, {214, 240, 255, 210});
        }
        // These are places on the ground: the y of each point holds the world's z.
        for (const point p : {point{-5.6, 15}, {-4.2, 16}, {4.3, 16}, {5.7, 15}, {-2.9, 17.5}, {3, 17.5}, {-2.35, 1.1}, {-1.95, 0.2}, {2.4, 0.9}, {2, 0.1}}) {
            const auto spot = scene.project({p.x, 0, p.y});
            if (spot.n > 0) paintGrowth(growth::pine, {spot.x, spot.y}, spot.n * 0.8);
        }
    }

    // A castle on its hill at dusk. The camera flies in through the gate, 68 above the ground.
    void paintCastle() const {
        // Clamped to the screen, so that the ground below it cannot get a negative height.
        const double nHorizon = std::clamp(horizon(), 0.0, scene.height);
        to.box({0, 0, scene.width, scene.height}, 0, {38, 40, 92}, {250, 170, 120});
        // The alpha swings between 30 and 210, and i shifts the phase, so the stars do not twinkle
        // in step.
        for (int i = 0; i < 40; ++i) to.disc(i * 137 % 640, i * 83 % 420, i % 3 ? 1.3 : 2, i % 3 ? 1.3 : 2, {255, 250, 230, 120 + static_cast<int>(90 * std::sin(scene.fTime * 1.5 + i))});
        to.disc(512, 150, 62, 62, {255, 240, 200, 50}), to.disc(512, 150, 40, 40, {255, 244, 214});
        for (int i = 0; i < 4; ++i) to.disc(i * 220 - 10, nHorizon + 40, 220, 120 + i * 53 % 60, {96, 70, 120});
        to.box({0, nHorizon, scene.width, scene.height - nHorizon}, 0, {74, 58, 98}, {30, 24, 50});
        to.shape({at(-170, -20, 30), at(170, -20, 30), at(70, 46, 30), at(-70, 46, 30)}, {58, 46, 84});
        to.shape({at(-9, 44, 4), at(9, 44, 4), at(26, -20, 4), at(-46, -20, 4)}, {104, 84, 116});
        const colour wall{112, 96, 142}, lit{255, 214, 120};
        // w is half the width, y0 the foot and y1 the top of the wall; the roof adds three times
        // w. The keep with w 13 and y1 112 thus ends at 151.
        const auto tower = [&](double x, double w, double y0, double y1, colour c) {
            to.shape({at(x - w, y0, 10), at(x + w, y0, 10), at(x + w, y1, 10), at(x - w, y1, 10)}, c);
            to.shape({at(x - w * 1.3, y1, 10), at(x + w * 1.3, y1, 10), at(x, y1 + w * 3, 10)}, {176, 74, 92});
            for (const double y : {0.35, 0.65, 0.88}) to.shape({at(x - 1, y0 + (y1 - y0) * y, 10), at(x + 1, y0 + (y1 - y0) * y, 10), at(x + 1, y0 + (y1 - y0) * y + 4, 10), at(x - 1, y0 + (y1 - y0) * y + 4, 10)}, lit);
        };
        // The keep and the inner towers come before the wall, which hides their feet: it starts at
        // 44 and they at 46.
        tower(0, 13, 46, 112, shade(wall, 0.85));
        tower(-30, 8, 46, 96, wall), tower(30, 8, 46, 96, wall);
        to.shape({at(-58, 44, 5), at(58, 44, 5), at(58, 78, 5), at(-58, 78, 5)}, shade(wall, 1.1));
        // Eleven merlons, 6 wide and 11 apart, leave gaps of 5.
        for (int i = -5; i <= 5; ++i) to.shape({at(i * 11 - 3, 78, 5), at(i * 11 + 3, 78, 5), at(i * 11 + 3, 83, 5), at(i * 11 - 3, 83, 5)}, shade(wall, 1.1));
        // The corner towers are drawn after the wall to cover its ends, although their z of 10
        // lies behind its 5. The order of the calls decides, not z.
        tower(-58, 8, 40, 92, shade(wall, 1.2)), tower(58, 8, 40, 92, shade(wall, 1.2));
        to.shape({at(-9, 44, 4), at(9, 44, 4), at(9, 66, 4), at(5, 73, 4), at(-5, 73, 4), at(-9, 66, 4)}, lit);
        to.shape({at(-6, 44, 3.5), at(6, 44, 3.5), at(6, 64, 3.5), at(3, 69, 3.5), at(-3, 69, 3.5), at(-6, 64, 3.5)}, {255, 244, 200});
    }

    // An island in the night sky, and on it the altar that takes star tears.
    void paintDream() const {
        to.box({0, 0, scene.width, scene.height}, 0, {26, 22, 74}, {150, 86, 160});
        for (int i = 0; i < 90; ++i) {
            const double n = i % 5 ? 1.4 : 2.4;
            to.disc(i * 137 % 640, i * 83 % 900, n, n, {255, 250, 230, 130 + static_cast<int>(90 * std::sin(scene.fTime * 1.5 + i))});
        }
        to.disc(500, 210, 74, 74, {220, 214, 255, 40}), to.disc(500, 210, 50, 50, {236, 232, 255});
        for (int i = 0; i < 3; ++i) {                // tears fall
            // Each tear falls while f goes from 0 to 1 and fades by 1 - f, so it is invisible when
            // it jumps back to the top. The line trails up and to the right, against the direction
            // of the fall.
            const double f = std::fmod(scene.fTime * 0.25 + i * 0.37, 1), x = 90 + i * 210 - f * 120, y = 120 + f * 420;
            to.line({x, y}, {x + 22, y - 74}, 3, {190, 226, 255, static_cast<int>(150 * (1 - f))}), to.disc(x, y, 5, 7, {226, 244, 255, static_cast<int>(255 * (1 - f))});
        }
        const auto island = [this](double x, double y, double w) {
            to.shape({{x - w, y}, {x + w, y}, {x + w * 0.45, y + w * 0.5}, {x + w * 0.05, y + w * 0.85}, {x - w * 0.5, y + w * 0.4}}, {74, 54, 104});
            to.disc(x, y, w, w * 0.2, {112, 166, 150});
        };
        const double nSway = 5 * std::sin(scene.fTime * 0.8);
        // The two small islands sway against each other. The large one stays still, since the
        // altar and its glow are drawn at fixed places upon it.
        island(96, 330 + nSway, 62), island(556, 420 - nSway, 74), island(320, 590, 250);
        to.disc(320, 590, 130, 26, {190, 180, 226}), to.box({250, 506, 140, 84}, 6, {214, 204, 244}, {124, 108, 170}), to.disc(320, 506, 86, 17, {236, 230, 255});
        to.disc(320, 420, 130, 150, {190, 220, 255, 26}), to.disc(320, 440, 84, 110, {210, 232, 255, 34});
    }

    void paintHall() const {
        to.box({0, 0, scene.width, scene.height}, 0, {70, 50, 78}, {28, 20, 40});
        // The columns are 64 wide and lie symmetrically on a screen 640 wide; the lamps hang at
        // their middles, built from faint to bright.
        for (const double x : {24.0, 176.0, 400.0, 552.0}) {
            to.box({x, 0, 64, 800}, 0, {98, 74, 104, 120}, {56, 42, 70, 120});
            to.disc(x + 32, 250, 60, 60, {255, 190, 90, 22}), to.disc(x + 32, 250, 26, 26, {255, 200, 110, 50}), to.disc(x + 32, 248, 7, 11, {255, 226, 150});
        }
        to.box({0, 790, scene.width, 170}, 0, {84, 58, 70}, {44, 30, 46});
    }

    void paintObject(const object& o) const {
        const auto p = scene.project(o.pos);
        // What lies behind the camera has no usable place on the screen.
        if (p.n <= 0) return;
        const double n = p.n * o.scale;
        if (o.strFile.starts_with("eft")) {
            // A missile needs its direction on the screen, so the point one step along its way is
            // projected as well and the difference taken. It gets no shadow, fading or effects.
            const auto ahead = scene.project({o.pos.x + o.way.x, o.pos.y + o.way.y, o.pos.z + o.way.z});
            to.enter(p.x, p.y, n);
            paintMissile(to, o, {ahead.x - p.x, ahead.y - p.y});
            return to.leave();
        }
        // A dying figure fades evenly over 1.2 of fPassed: at 0.6 its alpha is half, and the
        // shadow's falls from 80 to 40.
        const double fFade = o.materials.contains("Dead_FadeOut") ? std::max(0.0, 1 - o.fPassed / 1.2) : 1;
        to.disc(p.x, p.y, n * 0.5, n * 0.14, {0, 0, 0, static_cast<int>(80 * fFade)});
        to.enter(p.x, p.y, n, {.alpha = fFade, .light = o.materials.contains("black") ? 0.35 : 1});
        // A full turn of yaw is 65535, so a yaw near 32768 has a cosine of about -1 and is
        // mirrored. The mirroring has to come after enter and before the figure.
        if (o.strFile.starts_with("gw") || std::cos(o.yaw / 65535 * 2 * M_PI) < 0) to.mirror();   // monsters are made to look at the player
        paintFigure(to, o);
        to.leave();
        // Effects get an enter of their own, so that they fade with the figure but are neither
        // mirrored nor darkened by "black".
        to.enter(p.x, p.y, n, {.alpha = fFade});
        for (const auto& strEffect : o.effects) paintEffect(to, strEffect, scene.fTime);
        to.leave();
    }
};

} // namespace

// Sorts the objects into one backdrop, the houses and the figures, then paints in that order.
// Widget avatars are left out here, as are city models without a row in houses.
void paintStage(canvas& to, const stage& scene) {
    const painter all{to, scene};
    const land* pLand = nullptr;
    bool bLogin = false, bDream = false;
    double fLight = 1;
    std::vector<const object*> figures;
    // Both lists point into the table and into scene.objects, so they are valid only while the
    // scene stays unchanged.
    std::vector<const house*> standing;
    for (const auto& [id, o] : scene.objects) {
        const auto isNamed = [&](const auto& known) { return o.strFile.starts_with(known.strFile); };
        if (const auto b = std::ranges::find_if(houses, isNamed); b != std::end(houses)) standing.push_back(b);
        else if (const auto l = std::ranges::find_if(lands, isNamed); l != std::end(lands)) pLand = l, fLight = o.materials.contains("black") ? 0.35 : 1;
        else if (o.strFile.starts_with("denglu")) bLogin = true;
        else if (o.strFile.starts_with("changjing_mijing")) bDream = true;
        else if (!o.bInWidget && !o.strFile.starts_with("zhucheng")) figures.push_back(&o);
    }
    // Returns before houses and figures are painted; the dream therefore goes before any land,
    // castle or city that is present too.
    if (bDream) return all.paintDream();             // the city stands behind it
    if (pLand) all.paintField(*pLand, fLight);
    else if (bLogin) all.paintCastle();
    else if (scene.strScene == "zhucheng") all.paintCity();
    else all.paintHall();
    // Farthest first, so that nearer houses cover those behind them.
    std::ranges::sort(standing, std::greater{}, &house::z);
    // Stable, so figures at the same depth keep the order of scene.objects.
    std::ranges::stable_sort(figures, std::greater{}, [](const object* o) { return o->pos.z; });
    // All houses precede all figures, so a house cannot hide a figure, whatever their depths.
    for (const auto b : standing) all.paintHouse(*b);
    for (const auto o : figures) all.paintObject(*o);
}

// Returns the id of the nearest object under the pointer, or -1. It has to agree with paintStage
// about where things stand.
int pickObject(const stage& scene, double x, double y) {
    int nPicked = -1;
    double nNearest = 0;
    for (const auto& [id, o] : scene.objects) {
        if (!o.bPick) continue;
        const auto b = std::ranges::find_if(houses, [&](const auto& known) { return o.strFile.starts_with(known.strFile); });
        const bool bHouse = b != std::end(houses);
        // A house is looked up in the table because its object's own position says nothing about
        // where it is drawn.
        const auto p = scene.project(bHouse ? point3{b->x, 0, b->z} : o.pos);
        const double w = bHouse ? b->w : o.height() / 2, h = bHouse ? b->h : o.height();
        // A larger scale means nearer, and starting at 0 also rejects what lies behind the camera.
        // The area rises from the foot: at scale 100 a house of w 2.0 and h 1.5 takes 100 pixels
        // to each side and 150 upwards. At equal scale the first one found stays.
        if (p.n > nNearest && std::abs(x - p.x) < w / 2 * p.n && y < p.y && y > p.y - h * p.n) nPicked = id, nNearest = p.n;
    }
    return nPicked;
}
