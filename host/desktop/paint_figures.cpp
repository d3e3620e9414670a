// Heroes, monsters, missiles and effects, drawn in world units around their feet and looking to the right.
#include "host/desktop/figures.h"

#include <algorithm>
#include <cmath>

namespace {

// Factors above 1 brighten and are capped per channel: skin at 1.3 becomes 255, 255, 234. The
// alpha stays as it is.
colour lit(colour c, double f) {
    const auto n = [f](int v) { return std::clamp(static_cast<int>(v * f), 0, 255); };
    return {n(c.r), n(c.g), n(c.b), c.a};
}
// Scales the alpha alone and doesn't clamp it, so f has to stay between 0 and 1.
colour thin(colour c, double f) { return {c.r, c.g, c.b, static_cast<int>(c.a * f)}; }

constexpr colour skin{250, 214, 180}, dark{50, 36, 40}, wood{126, 84, 48}, white{250, 250, 250}, gold{255, 214, 96};

// What the effects of the game look like, by a word in their names.
struct effectLook { std::string_view strWord; colour ink; };
constexpr effectLook effects[] = {
    {"bleed", {214, 40, 40}},    {"venom", {120, 200, 60}},   {"poison", {120, 200, 60}},  {"burn", {255, 130, 40}},     {"flame", {255, 130, 40}},  {"fire", {255, 130, 40}},
    {"slow", {120, 170, 240}},   {"frost", {160, 220, 255}},  {"icicle", {160, 220, 255}}, {"regen", {130, 240, 130}},   {"grace", {255, 240, 170}}, {"light", {255, 240, 170}},
    {"shield", {255, 214, 96}},  {"might", {255, 110, 80}},   {"rage", {240, 50, 50}},     {"sunder", {170, 160, 170}},  {"dizzy", {255, 236, 90}},  {"swift", {110, 236, 220}},
    {"spark", {190, 150, 255}},  {"lightning", {190, 150, 255}}, {"arrow", {230, 220, 190}}, {"knife", {214, 224, 236}}, {"axe", {214, 224, 236}},
};
// The first row whose word occurs anywhere in the name wins, so the order of the rows matters: a
// name with both "frost" and "arrow" takes the colour of frost. A name without a known word gets a
// pale orange.
colour inkOf(std::string_view strEffect) {
    const auto found = std::ranges::find_if(effects, [&](const auto& look) { return strEffect.find(look.strWord) != strEffect.npos; });
    return found == std::end(effects) ? colour{255, 220, 140} : found->ink;
}

enum class weapon { shield, blades, bow, staff, light, axe };
struct heroLook { std::string_view strFile; weapon eWeapon; colour cloth, hair; };
// Found by a part of the file name. The first row also serves for a hero whose file matches none,
// so it must stay a sensible default.
constexpr heroLook heroes[] = {
    {"tiewei", weapon::shield, {72, 108, 170}, {92, 58, 40}},   {"yingwu", weapon::blades, {88, 66, 130}, {44, 36, 56}}, {"youxia", weapon::bow, {72, 136, 84}, {160, 104, 56}},
    {"zhoushi", weapon::staff, {164, 60, 92}, {200, 200, 216}}, {"shengge", weapon::light, {238, 230, 212}, {236, 196, 112}}, {"manqi", weapon::axe, {156, 102, 60}, {186, 74, 44}},
};

// Better equipment shines: "js_tw_sword_3_0_5" is of the third kind.
colour metalOf(const object& o, std::string_view strPart) {
    // Entries 0 and 1 are alike, so equipment that is missing or has no readable number looks like
    // the first kind.
    constexpr colour metals[] = {{186, 190, 200}, {186, 190, 200}, {206, 150, 92}, {220, 230, 244}, {120, 200, 255}, {200, 130, 255}, {255, 190, 70}, {255, 110, 80}};
    // The number starts one character after the part's name. In "js_tw_sword_3_0_5", "sword" is
    // found at 6, so reading starts at 12 and atoi stops after the 3. min keeps the start within a
    // name that ends with the part, and clamp keeps big numbers inside the table.
    for (const auto& strUnit : o.units)
        if (const auto nAt = strUnit.find(strPart); nAt != strUnit.npos) return metals[std::clamp(std::atoi(strUnit.c_str() + std::min(nAt + strPart.size() + 1, strUnit.size())), 0, 7)];
    return metals[0];
}

// A thing held in a hand, along an angle: 0 points up, a quarter turn ahead.
struct grip {
    // Already in canvas coordinates, where y grows downwards, so it must have gone through
    // figurePainter::at before.
    point hand;
    double angle;
    // Along runs from the hand to the tip, and a negative value goes behind the hand; aside is at
    // right angles to it. At angle 0, at(1) is one unit above the hand; at a quarter turn it is
    // one unit to the right.
    point at(double along, double aside = 0) const {
        const double s = std::sin(angle), c = std::cos(angle);
        return {hand.x + s * along + c * aside, hand.y - c * along + s * aside};
    }
};

// Made anew for each drawing from the canvas and the object; the rest follows from the object's
// animation and its time. The initialisers build on one another, so t has to stay before fBreath
// and fStrike, and fStrike before fLean.
struct figurePainter {
    canvas& to;
    const object& o;
    const double t = o.fPassed, fBreath = std::sin(t * 4) * 0.015;
    const bool bStrikes = o.strAnimation.starts_with("attack") || o.strAnimation.starts_with("skill");
    // A swing goes from 0 to 1 at 0.4 seconds and back to 0 at 0.8, where min holds it however
    // long the animation lasts. A buff holds the pose halfway.
    const double fStrike = bStrikes ? std::sin(std::min(t / 0.8, 1.0) * M_PI) : o.strAnimation == "buff" ? 0.5 : 0;
    // Positive leans ahead. A hit throws the figure back by 0.2 at once and lets it recover within
    // 0.4 seconds.
    const double fLean = o.strAnimation == "hit" ? -0.2 * std::max(0.0, 1 - t / 0.4) : o.strAnimation.starts_with("jump") ? 0.25 : 0.16 * fStrike;

    // Reaches 1 after 0.4 seconds and stays there, so the dead remain lying.
    const double fFallen = o.strAnimation == "dead" ? std::min(t / 0.4, 1.0) : 0;
    double fOnItsBack = 0;   // how far a slain one on four legs has rolled over

    // Turns figure coordinates, with y upwards from the feet, into those of the canvas. The lean
    // grows with height, so the feet stay put: at a lean of 0.16 a point at height 1 moves 0.16
    // ahead. Fully on its back, height y becomes 0.8 - y, so the feet at 0 end up at 0.8 and a
    // back at 0.8 lies on the ground.
    point at(double x, double y) const { return {x + fLean * y, -y - fOnItsBack * (0.8 - 2 * y)}; }
    void disc(double x, double y, double rx, double ry, colour ink) const {
        // Just the centre is moved; the ellipse itself stays upright however far the figure leans.
        const auto p = at(x, y);
        to.disc(p.x, p.y, rx, ry, ink);
    }
    void line(double x0, double y0, double x1, double y1, double nWidth, colour ink) const { to.line(at(x0, y0), at(x1, y1), nWidth, ink); }
    // The pupil sits ahead of the middle, which makes the figure look to the right.
    void eye(double x, double y, double n) const { disc(x, y, n, n * 1.25, white), disc(x + n * 0.35, y, n * 0.5, n * 0.7, dark); }

    // ---- heroes

    void blade(const grip& g, double nLength, colour metal) const {
        // A narrower, brighter line on top of the broad one gives the blade its shine; the guard
        // and the handle follow, the handle reaching a little behind the hand.
        to.line(g.at(0.06), g.at(nLength), 0.085, metal), to.line(g.at(0.12), g.at(nLength - 0.06), 0.03, lit(metal, 1.3));
        to.line(g.at(0.06, -0.09), g.at(0.06, 0.09), 0.05, gold), to.line(g.at(-0.08), g.at(0.04), 0.05, wood);
    }

    void arms(weapon eWeapon, point hand, colour metal) const {
        // From -0.5, slightly back, to 1.6 at the height of the swing, a little past pointing
        // straight ahead. The weapons add their own offset to it.
        const double turn = -0.5 + fStrike * 2.1;
        switch (eWeapon) {
        case weapon::shield: case weapon::blades: return blade({hand, turn + 0.6}, eWeapon == weapon::blades ? 0.6 : 0.82, metal);
        case weapon::bow: {
            const grip g{hand, 0.1};
            // The middle of the string moves back from -0.06 to -0.36 as the strike grows.
            const double pull = -0.06 - 0.3 * fStrike;
            const point tips[] = {g.at(0.5, -0.14), g.at(-0.5, -0.14)};
            // The curve is drawn from the lower tip upwards, each piece beginning where the last
            // one ended, and closes at the upper tip where the string starts.
            point last = tips[1];
            for (const auto& [along, aside] : {std::pair(-0.36, 0.02), {0.0, 0.09}, {0.36, 0.02}, {0.5, -0.14}}) to.line(last, g.at(along, aside), 0.06, metal), last = g.at(along, aside);
            to.line(tips[0], g.at(0, pull), 0.015, white), to.line(g.at(0, pull), tips[1], 0.015, white);
            // The arrow is on the string for the first 0.3 seconds, then it is gone as if shot.
            if (bStrikes && t < 0.3) to.line(g.at(0, pull), g.at(0, 0.4), 0.035, wood);
            return;
        }
        case weapon::staff: case weapon::light: {
            const grip g{hand, 0.15 + fStrike * 0.5};
            const colour orb = eWeapon == weapon::staff ? colour{255, 140, 60} : colour{255, 244, 190};
            to.line(g.at(-0.45), g.at(0.62), 0.06, eWeapon == weapon::staff ? wood : gold);
            // From the largest to the smallest, so that the solid core covers the two faint halos.
            // The halos go from an alpha factor of 0.25 to 0.45 and all three discs swell by up to
            // 60 percent during a strike.
            for (const double f : {2.2, 1.5, 1.0}) to.disc(g.at(0.7).x, g.at(0.7).y, 0.1 * f * (1 + fStrike * 0.6), 0.1 * f * (1 + fStrike * 0.6), thin(orb, f > 1 ? 0.25 + 0.2 * fStrike : 1));
            return;
        }
        case weapon::axe: {
            const grip g{hand, turn + 1.0};
            to.line(g.at(-0.3), g.at(0.85), 0.07, wood);
            // The same half twice, mirrored by the sign of side; the one behind is darker.
            for (const double side : {-1.0, 1.0}) to.shape({g.at(0.6, side * 0.03), g.at(0.46, side * 0.3), g.at(0.7, side * 0.36), g.at(0.94, side * 0.28), g.at(0.8, side * 0.03)}, lit(metal, side > 0 ? 1 : 0.8));
            return;
        }
        }
    }

    // y is the middle of the head. The points below are relative to it and pass through at, so
    // that the headgear leans and breathes with the head.
    void headgear(weapon eWeapon, colour cloth, colour hair, double y) const {
        const auto shape = [&](std::initializer_list<point> points, colour ink) {
            std::vector<point> all;
            for (const auto& p : points) all.push_back(at(p.x, y + p.y));
            to.shape(all, ink);
        };
        switch (eWeapon) {
        case weapon::shield: {
            const colour metal = metalOf(o, "head");
            shape({{-0.3, 0.02}, {-0.28, 0.2}, {-0.14, 0.33}, {0.08, 0.35}, {0.25, 0.24}, {0.3, 0.06}, {0.02, 0.1}, {-0.06, -0.14}, {-0.26, -0.16}}, metal);
            shape({{-0.04, 0.32}, {-0.34, 0.5}, {-0.46, 0.22}, {-0.3, 0.3}}, {214, 60, 56});
            return;
        }
        case weapon::blades:
            shape({{-0.26, 0.12}, {0.29, 0.12}, {0.28, 0.2}, {-0.26, 0.2}}, {214, 60, 86});
            // The loose end of the band flutters by three times the breath, about 0.045 up and
            // down, while its knot stays at the head.
            shape({{-0.24, 0.18}, {-0.62, 0.1 + fBreath * 3}, {-0.52, 0.0}, {-0.24, 0.12}}, {214, 60, 86});
            return;
        case weapon::bow: return shape({{0.26, 0.14}, {0.08, 0.36}, {-0.2, 0.34}, {-0.46, 0.1}, {-0.32, -0.2}, {-0.16, -0.24}, {-0.1, 0.06}}, lit(cloth, 0.8));
        case weapon::staff:
            shape({{-0.42, 0.1}, {0.4, 0.16}, {0.3, 0.22}, {-0.34, 0.18}}, lit(cloth, 0.7));
            shape({{-0.26, 0.16}, {0.26, 0.2}, {0.02, 0.5}, {-0.3, 0.72}, {-0.16, 0.44}}, cloth);
            return;
        case weapon::light:
            disc(-0.02, y + 0.42, 0.24, 0.07, gold), disc(-0.02, y + 0.42, 0.17, 0.035, {255, 250, 220});
            return;
        case weapon::axe:
            shape({{-0.28, 0.08}, {-0.2, 0.28}, {0.04, 0.34}, {0.24, 0.24}, {0.28, 0.1}}, metalOf(o, "head"));
            // Multiplying x by 1.9 pushes both tips outwards, to about -0.49 and 0.46, so one
            // formula serves both horns.
            for (const double x : {-0.26, 0.24}) shape({{x - 0.05, 0.14}, {x + 0.07, 0.2}, {x * 1.9, 0.48}}, {244, 234, 208});
            shape({{0.0, -0.12}, {0.26, -0.1}, {0.16, -0.36}}, hair);
            return;
        }
    }

    // Painted from back to front: cape, legs, second blade, body, head, weapon, arm and finally
    // the shield. Later parts cover earlier ones, so the order can't be changed freely.
    void hero(const heroLook& look) const {
        const auto& [strFile, eWeapon, cloth, hair] = look;
        const colour trim = metalOf(o, "chest"), metal = metalOf(o, "sword");
        const bool bRobe = eWeapon == weapon::staff || eWeapon == weapon::light;
        // How far the feet move apart: wide in a jump, barely in a strike.
        const double step = o.strAnimation.starts_with("jump") ? 0.22 : 0.04 * fStrike;

        to.shape({at(-0.16, 0.86), at(-0.46 - fLean * 0.6, 0.16), at(-0.06, 0.26)}, lit(cloth, 0.55));                       // the cape
        // The rear foot goes back by step and the front one ahead, and the shoe takes the same
        // shift as the lower end of the leg, or they would come apart.
        for (const double x : {-0.12, 0.14}) line(x - (x < 0 ? step : -step), 0.06, x * 0.7, 0.4, 0.15, dark), line(x - (x < 0 ? step : -step), 0.05, x + 0.06 + (x < 0 ? -step : step), 0.05, 0.12, lit(trim, 0.6));
        // The second blade belongs to the far hand, so it is drawn before the body that partly
        // hides it.
        if (eWeapon == weapon::blades) blade({at(-0.3, 0.5), -0.9 + fStrike * 1.4}, 0.55, metal);
        // A robe reaches down to 0.1 and covers most of the legs; other clothes end at 0.3. The
        // top edge rises with the breath, as the head does.
        if (bRobe) to.shape({at(-0.34, 0.1), at(0.36, 0.1), at(0.2, 0.88 + fBreath), at(-0.2, 0.88 + fBreath)}, cloth);
        else to.shape({at(-0.27, 0.3), at(0.27, 0.3), at(0.21, 0.88 + fBreath), at(-0.21, 0.88 + fBreath)}, cloth);
        to.shape({at(-0.07, 0.34), at(0.09, 0.34), at(0.14, 0.86 + fBreath), at(-0.1, 0.86 + fBreath)}, trim);
        line(-0.23, 0.42, 0.24, 0.42, 0.07, gold);

        const double y = 1.13 + fBreath;
        // The hair is a larger disc set a little back, so it shows around the face that is drawn
        // over it.
        disc(-0.03, y + 0.03, 0.31, 0.31, hair);
        disc(0.05, y - 0.05, 0.245, 0.225, skin);
        for (const double x : {0.07, 0.2}) disc(x, y - 0.04, 0.032, 0.052, dark);
        disc(0.03, y - 0.14, 0.04, 0.02, {255, 170, 150});
        headgear(eWeapon, cloth, hair, y);

        // In a strike the hand moves from 0.36, 0.55 to 0.48, 0.69. It is passed on in canvas
        // coordinates, since arms doesn't apply at again.
        const point hand = at(0.36 + 0.12 * fStrike, 0.55 + 0.14 * fStrike);
        arms(eWeapon, hand, metal);
        // After the weapon, so that the fist closes over the handle.
        to.line(at(0.16, 0.8), hand, 0.12, lit(cloth, 1.15)), to.disc(hand.x, hand.y, 0.075, 0.075, skin);
        if (eWeapon != weapon::shield) return;
        // The shield moves back by up to 0.2 while the sword arm goes ahead.
        const point s = at(0.16 - 0.2 * fStrike, 0.5);
        to.disc(s.x, s.y, 0.25, 0.3, lit(metal, 0.7)), to.disc(s.x, s.y, 0.2, 0.25, cloth), to.disc(s.x, s.y, 0.07, 0.08, gold);
    }

    // ---- monsters; each tells where its crown would sit

    point blob(colour c) const {
        // Width and height change against each other, so it seems to squash and stretch. The
        // height of the middle is also the vertical radius, which keeps the bottom on the ground.
        const double wide = 0.52 - fBreath * 2, y = 0.46 + fBreath * 2;
        disc(0, y, wide, y, lit(c, 0.75)), disc(-0.03, y + 0.05, wide * 0.85, y * 0.85, c), disc(-0.2, y + 0.24, 0.12, 0.07, lit(c, 1.5));
        eye(0.08, y + 0.08, 0.1), eye(0.33, y + 0.08, 0.1), line(0.12, y - 0.14, 0.32, y - 0.12 + fStrike * 0.1, 0.045, dark);
        // Follows the top of the body as it stretches, a little below it so that a crown sits on
        // the blob and doesn't float.
        return {-0.03, y * 2 - 0.04};
    }
    point beast(colour c) const {
        to.shape({at(-0.5, 0.6), at(-0.95, 0.95 + fBreath * 4), at(-0.8, 0.62), at(-0.5, 0.42)}, lit(c, 0.8));
        // All four legs come before the body, which hides their upper ends; the hind pair is
        // darker.
        for (const double x : {-0.42, -0.26, 0.2, 0.36}) line(x, 0.04, x * 0.85, 0.4, 0.13, lit(c, x < 0 ? 0.6 : 0.75));
        disc(-0.05, 0.5, 0.55, 0.27, c), disc(-0.05, 0.4, 0.42, 0.14, lit(c, 1.25));
        const double y = 0.78 + fBreath;
        for (const double x : {0.28, 0.52}) to.shape({at(x - 0.08, y + 0.14), at(x + 0.09, y + 0.14), at(x, y + 0.42)}, lit(c, 0.7));
        disc(0.42, y, 0.28, 0.25, c), disc(0.62, y - 0.08, 0.17, 0.11, lit(c, 1.25)), disc(0.76, y - 0.05, 0.05, 0.04, dark), eye(0.48, y + 0.06, 0.065);
        // The fang shows during attacks and skills alone.
        if (bStrikes) to.shape({at(0.56, y - 0.16), at(0.66, y - 0.16), at(0.61, y - 0.28)}, white);
        return {0.4, y + 0.26};
    }
    point bug(colour c) const {
        // Four roots with a leg to either side of each make eight. A leg has two pieces that meet
        // at a knee, and the knees of the outer legs are lower: 0.54 at x 0.4 against about 0.62
        // at 0.15.
        for (const double x : {-0.4, -0.15, 0.15, 0.4})
            for (const double side : {-1.0, 1.0}) to.line(at(x * 0.5, 0.5), at(x + side * 0.12, 0.66 - std::abs(x) * 0.3), 0.05, dark), to.line(at(x + side * 0.12, 0.66 - std::abs(x) * 0.3), at(x * 1.7 + side * 0.1, 0.03), 0.05, dark);
        disc(-0.28, 0.56, 0.38, 0.3, c);
        for (const double x : {-0.5, -0.3, -0.1}) line(x, 0.36, x, 0.76, 0.06, lit(c, 0.45));
        disc(0.22, 0.52 + fBreath, 0.24, 0.22, lit(c, 0.7)), eye(0.26, 0.6, 0.07), eye(0.4, 0.58, 0.06), line(0.38, 0.38, 0.5, 0.28, 0.05, white);
        return {0.22, 0.74};
    }
    point mouse(colour c) const {
        constexpr colour pink{244, 170, 170};
        // A wave runs along the tail with time. Each piece ends at the phase of i + 1, where the
        // next one begins, so the tail has no gaps.
        for (int i = 0; i < 6; ++i) line(-0.42 - i * 0.09, 0.2 + std::sin(i * 0.9 + t * 3) * 0.05, -0.51 - i * 0.09, 0.2 + std::sin((i + 1) * 0.9 + t * 3) * 0.05, 0.055, pink);
        for (const double x : {-0.26, 0.24}) disc(x, 0.06, 0.14, 0.06, pink);
        disc(-0.12, 0.4, 0.42, 0.34, c), disc(-0.04, 0.3, 0.28, 0.2, lit(c, 1.35));
        const double y = 0.66 + fBreath;
        for (const double x : {0.06, 0.38}) disc(x, y + 0.25, 0.17, 0.18, lit(c, 0.8)), disc(x + 0.01, y + 0.24, 0.11, 0.12, pink);
        disc(0.26, y, 0.27, 0.23, c), to.shape({at(0.38, y + 0.12), at(0.72, y - 0.06), at(0.36, y - 0.18)}, lit(c, 1.1));
        disc(0.71, y - 0.05, 0.055, 0.05, pink), eye(0.34, y + 0.06, 0.06);
        for (const double dy : {-0.02, 0.06}) line(0.58, y - 0.08, 0.74, y - 0.2 + dy * 2, 0.015, dark);
        line(0.5, y - 0.15, 0.5, y - 0.22 - fStrike * 0.04, 0.06, white);
        return {0.22, y + 0.24};
    }
    point bee(colour c) const {
        // The whole body hangs on y, so it hovers as one; the wings add a much faster beat of
        // their own.
        const double y = 0.78 + std::sin(t * 5) * 0.05, flap = std::sin(t * 40) * 0.07;
        to.shape({at(-0.5, y + 0.08), at(-0.5, y - 0.1), at(-0.74 - fStrike * 0.12, y - 0.06)}, dark);
        disc(-0.14, y, 0.42, 0.28, c);
        // The hindmost stripe is shorter because the body narrows there; at full height it would
        // stick out.
        for (const auto& [x, high] : {std::pair(-0.4, 0.19), {-0.22, 0.25}, {-0.04, 0.25}}) line(x, y - high, x, y + high, 0.08, dark);
        for (const double x : {-0.24, 0.02}) disc(x, y + 0.4 + flap, 0.13, 0.23, {224, 240, 255, 190});
        disc(0.3, y + 0.04, 0.21, 0.2, lit(c, 0.85)), eye(0.36, y + 0.09, 0.07);
        for (const double x : {0.3, 0.42}) line(x, y + 0.22, x + 0.1, y + 0.42, 0.03, dark), disc(x + 0.1, y + 0.43, 0.035, 0.035, dark);
        for (const double x : {-0.16, 0.0, 0.16}) line(x, y - 0.22, x + 0.05, y - 0.36, 0.035, dark);
        return {0.26, y + 0.22};
    }
    point plant(colour c) const {
        // The outer ends of the branches rise with the strike while their roots stay at the trunk.
        to.shape({at(-0.3, 0), at(0.3, 0), at(0.17, 0.75), at(-0.17, 0.75)}, wood), line(-0.14, 0.5, -0.5, 0.7 + fStrike * 0.3, 0.09, wood), line(0.14, 0.5, 0.54, 0.66 + fStrike * 0.4, 0.09, wood);
        disc(-0.26, 0.95, 0.34, 0.28, lit(c, 0.75)), disc(0.26, 0.95, 0.34, 0.28, lit(c, 0.85)), disc(0, 1.12 + fBreath, 0.42, 0.3, c);
        for (const point p : {point{-0.2, 1.2}, {0.16, 1.24}, {0.3, 1.0}, {-0.3, 0.98}}) disc(p.x, p.y, 0.055, 0.05, lit(c, 1.5));
        eye(-0.04, 0.5, 0.07), eye(0.14, 0.5, 0.07), disc(0.06, 0.3, 0.08, 0.05, dark);
        return {0, 1.4};
    }
    point flier(colour c) const {
        const double y = 0.85 + std::sin(t * 4) * 0.06, flap = std::sin(t * 12) * 0.3;
        // The joints at the body don't move, the inner part of the rear edge moves by half the
        // beat and the outer points by all of it, so the wing seems to bend. The sign of side
        // mirrors it.
        for (const double side : {-1.0, 1.0}) to.shape({at(side * 0.1, y + 0.08), at(side * 0.5, y + 0.45 + flap), at(side * 0.95, y + 0.25 + flap), at(side * 0.62, y + 0.06 + flap * 0.5), at(side * 0.4, y - 0.05)}, lit(c, side < 0 ? 0.6 : 0.8));
        disc(0, y, 0.27, 0.3, c), disc(0.04, y - 0.07, 0.17, 0.19, lit(c, 1.3)), disc(0.1, y + 0.32, 0.2, 0.18, c);
        eye(0.12, y + 0.36, 0.06), to.shape({at(0.26, y + 0.36), at(0.26, y + 0.24), at(0.46, y + 0.26)}, gold), line(-0.06, y - 0.28, -0.08, y - 0.4, 0.05, gold), line(0.08, y - 0.28, 0.08, y - 0.4, 0.05, gold);
        return {0.1, y + 0.48};
    }
    point brute(colour c) const {
        for (const double x : {-0.2, 0.2}) line(x, 0.08, x * 0.8, 0.42, 0.22, lit(c, 0.6));
        to.shape({at(-0.34, 0.36), at(0.34, 0.36), at(0.46, 1.0 + fBreath), at(-0.46, 1.0 + fBreath)}, c), line(-0.3, 0.46, 0.3, 0.46, 0.1, wood);
        line(-0.42, 0.92, -0.56, 0.42, 0.19, lit(c, 0.8)), disc(0.06, 1.2 + fBreath, 0.25, 0.24, lit(c, 1.15));
        eye(0.08, 1.24, 0.055), eye(0.22, 1.24, 0.055), line(0.04, 1.08, 0.22, 1.08, 0.04, dark);
        const point hand = at(0.56 + 0.1 * fStrike, 0.5 + 0.4 * fStrike);
        // The club swings from -0.2 to 1.4, nearly level ahead, while the hand rises from 0.5 to
        // 0.9.
        const grip club{hand, -0.2 + fStrike * 1.6};
        // The arm comes last and covers the end of the handle.
        to.line(club.at(-0.12), club.at(0.4), 0.09, wood), to.line(club.at(0.4), club.at(0.72), 0.2, lit(wood, 0.8)), to.line(at(0.42, 0.92), hand, 0.19, lit(c, 0.9));
        return {0.06, 1.42};
    }
    point caster(colour c) const {
        to.shape({at(-0.4, 0.02), at(0.4, 0.02), at(0.17, 0.95 + fBreath), at(-0.17, 0.95 + fBreath)}, c), to.shape({at(-0.08, 0.02), at(0.12, 0.02), at(0.05, 0.9)}, lit(c, 0.6));
        disc(0.02, 1.1 + fBreath, 0.27, 0.27, lit(c, 0.6)), disc(0.07, 1.07 + fBreath, 0.18, 0.19, dark);
        for (const double x : {0.04, 0.17}) disc(x, 1.1 + fBreath, 0.035, 0.045, {255, 90, 70});
        const point hand = at(0.4, 0.62 + 0.2 * fStrike);
        to.line(at(0.12, 0.8), hand, 0.12, lit(c, 0.85));
        // Borrows the staff of the heroes, with its growing glow. The colour passed here has no
        // effect, as a staff doesn't use it.
        arms(weapon::staff, hand, wood);
        return {0.02, 1.35};
    }
    point serpent(colour c) const {
        for (int i = 0; i < 9; ++i) {
            // f runs from 0 at the tail to 1 at the neck. The first half lies at 0.14; from there
            // the body climbs to 0.99, just under the head at 1.08, while the discs grow so that
            // it thickens towards the neck.
            const double f = i / 8.0, x = -0.6 + f * 0.8 + std::sin(f * 9 + t * 2) * 0.06, y = 0.14 + (f > 0.5 ? (f - 0.5) * 1.7 : 0);
            disc(x, y, 0.12 + f * 0.08, 0.12 + f * 0.06, lit(c, i % 2 ? 0.8 : 1));
        }
        const double y = 1.08 + fBreath;
        disc(0.28, y, 0.27, 0.2, c), eye(0.32, y + 0.07, 0.065), line(0.5, y - 0.06, 0.68, y - 0.08 + fStrike * 0.06, 0.03, {220, 50, 60});
        for (const double x : {0.06, 0.2}) to.shape({at(x - 0.05, y + 0.14), at(x + 0.05, y + 0.16), at(x - 0.08, y + 0.36)}, {240, 226, 190});
        return {0.28, y + 0.18};
    }

    // Turns the canvas and not the points, so it has to be called before anything is painted. At
    // full fall it is a quarter turn.
    void fall() const { to.turn(-fFallen * M_PI / 2); }

    void monster() {
        struct kind { point (figurePainter::*paint)(colour) const; colour ink; };
        using p = figurePainter;
        // By the number of the model: four for each of the six lands, then the bosses of its five maps.
        static constexpr kind kinds[] = {
            {&p::blob, {110, 200, 90}},     {&p::beast, {140, 140, 150}},  {&p::mouse, {170, 120, 70}},   {&p::bee, {240, 190, 50}},      // plain
            {&p::plant, {90, 160, 70}},     {&p::beast, {220, 226, 240}},  {&p::plant, {180, 90, 180}},   {&p::bug, {110, 80, 120}},      // forest
            {&p::flier, {130, 130, 140}},   {&p::beast, {224, 90, 50}},    {&p::flier, {150, 100, 70}},   {&p::brute, {190, 96, 70}},     // canyon
            {&p::blob, {90, 150, 90}},      {&p::blob, {140, 110, 80}},    {&p::serpent, {130, 50, 70}},  {&p::caster, {110, 90, 160}},   // swamp
            {&p::beast, {226, 234, 244}},   {&p::brute, {150, 210, 240}},  {&p::brute, {224, 226, 232}},  {&p::flier, {120, 170, 220}},   // snow
            {&p::brute, {226, 220, 200}},   {&p::beast, {70, 56, 90}},     {&p::brute, {90, 84, 110}},    {&p::caster, {80, 50, 110}},    // throne
            {&p::blob, {70, 180, 120}},     {&p::beast, {120, 124, 140}},  {&p::mouse, {150, 100, 60}},   {&p::bee, {250, 170, 40}},      {&p::beast, {150, 140, 120}},
            {&p::plant, {70, 140, 60}},     {&p::beast, {236, 226, 250}},  {&p::plant, {210, 70, 90}},    {&p::bug, {90, 70, 110}},       {&p::brute, {130, 90, 60}},
            {&p::flier, {110, 110, 130}},   {&p::beast, {250, 110, 40}},   {&p::flier, {120, 90, 80}},    {&p::brute, {200, 80, 60}},     {&p::serpent, {220, 180, 110}},
            {&p::blob, {70, 140, 110}},     {&p::blob, {110, 84, 66}},     {&p::serpent, {170, 40, 60}},  {&p::caster, {90, 120, 170}},   {&p::serpent, {80, 150, 130}},
            {&p::beast, {240, 246, 255}},   {&p::brute, {130, 200, 250}},  {&p::brute, {236, 238, 246}},  {&p::flier, {150, 200, 250}},   {&p::serpent, {150, 210, 250}},
            {&p::brute, {236, 228, 204}},   {&p::beast, {60, 44, 80}},     {&p::brute, {70, 64, 90}},     {&p::caster, {100, 50, 130}},   {&p::caster, {130, 30, 70}},
        };
        // Six lands with four models each come before the bosses in the table; adding a plain
        // monster there moves this border.
        constexpr int nFirstBoss = 24;
        // The caller has checked for "gw", so skipping two characters stays within the name.
        // "gw07" gives 6, the violet plant. A name without a number counts as the first model.
        const int nModel = std::max(0, std::atoi(o.strFile.c_str() + 2) - 1);
        // Numbers beyond the 54 rows start again from the top, but keep their crown because nModel
        // itself isn't reduced.
        const auto& [paint, ink] = kinds[nModel % std::size(kinds)];
        // Low, long bodies roll over through at, the others tip over with the canvas. Either has
        // to be set before painting, and both at once would turn the body twice.
        if (paint == &p::beast || paint == &p::mouse || paint == &p::bug || paint == &p::serpent) fOnItsBack = fFallen;
        else fall();
        const auto [x, y] = (this->*paint)(ink);
        if (nModel < nFirstBoss) return;
        // The painter returned the place before leaning or rolling, so at applies both here and
        // the crown stays on the head.
        to.shape({at(x - 0.17, y), at(x + 0.17, y), at(x + 0.23, y + 0.24), at(x + 0.09, y + 0.12), at(x, y + 0.28), at(x - 0.09, y + 0.12), at(x - 0.23, y + 0.24)}, gold);
    }
};

} // namespace

void paintFigure(canvas& to, const object& o) {
    figurePainter figure{to, o};
    // Monsters choose their own way of falling, so they leave before the turn that heroes get.
    if (o.strFile.starts_with("gw")) return figure.monster();
    figure.fall();
    const auto look = std::ranges::find_if(heroes, [&](const auto& hero) { return o.strFile.find(hero.strFile) != o.strFile.npos; });
    figure.hero(look == std::end(heroes) ? heroes[0] : *look);
}

void paintEffect(canvas& to, std::string_view strEffect, double fTime) {
    const colour ink = inkOf(strEffect);
    // A faint dome around the whole body, put down first so that the ring and the sparks lie over
    // it.
    if (strEffect.find("shield") != strEffect.npos || strEffect.find("grace") != strEffect.npos) to.disc(0, -0.65, 0.75, 0.85, thin(ink, 0.22));
    to.disc(0, 0, 0.62, 0.18, thin(ink, 0.4));
    for (int i = 0; i < 7; ++i) {
        // Seven sparks share one cycle of about 1.4 seconds, each a seventh further on, so they
        // don't rise together. The sine gives each its fixed place between -0.5 and 0.5. As f goes
        // from 0 to 1 a spark climbs to 1.3 and fades out.
        const double f = std::fmod(fTime * 0.7 + i / 7.0, 1), x = std::sin(i * 2.4) * 0.5;
        // Here the sparks circle above the head instead, on a flat ellipse that looks like a ring
        // seen from the side.
        if (strEffect.find("dizzy") != strEffect.npos) to.disc(std::cos(fTime * 4 + i * 0.9) * 0.4, -1.62 + std::sin(fTime * 4 + i * 0.9) * 0.08, 0.05, 0.05, ink);
        else to.disc(x, -f * 1.3, 0.06, 0.06, thin(ink, 1 - f));
    }
}

void paintMissile(canvas& to, const object& o, point way) {
    const colour ink = inkOf(o.strFile);
    const double n = std::hypot(way.x, way.y);
    // The unit vector against the flight, so the length of way doesn't matter. Without a direction
    // the missile counts as flying to the right, which also avoids dividing by zero.
    const point back = n > 0 ? point{-way.x / n, -way.y / n} : point{-1, 0};
    if (o.strFile.find("arrow") != o.strFile.npos || o.strFile.find("knife") != o.strFile.npos || o.strFile.find("icicle") != o.strFile.npos) {
        // The tip is at the origin and the shaft trails 1.1 behind it; the short, thick piece in
        // front makes the head.
        to.line({back.x * 1.1, back.y * 1.1}, {0, 0}, 0.09, ink);
        return to.line({back.x * 0.3, back.y * 0.3}, {0, 0}, 0.2, lit(ink, 1.2));
    }
    // From the far end of the trail to the front: the last disc is 1.1 behind with radius 0.15 and
    // alpha factor 0.15, the first sits at the origin with 0.5 and 0.55. The larger, denser ones
    // thus cover the smaller.
    for (int i = 5; i >= 0; --i) to.disc(back.x * i * 0.22, back.y * i * 0.22, 0.5 - i * 0.07, 0.5 - i * 0.07, thin(ink, 0.55 - i * 0.08));
    to.disc(0, 0, 0.3, 0.3, lit(ink, 1.4)), to.disc(0, 0, 0.16, 0.16, white);
}
