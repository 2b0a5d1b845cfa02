/*
 * Builds a four-second motion in which the bones Eye and Light travel separately while a glowing
 * gem rides on Light; the sheet's shifts count from the bones' resting places, so moving Start
 * moves the whole film.
 */
using Engine;

namespace Art;

/// <summary>The camera's path at the login: it follows a small light down to the heroes.</summary>
public static class LoginFilm
{
    private static readonly Vector3 Start = new(4f, 9f, -17f);

    public static Model Make()
    {
        // Light rests 1.6 below Eye and 5 further along z, at (4, 7.4, -12).
        Rig rig = new Rig()
            .Bone("Eye", null, Start.x, Start.y, Start.z)
            .Bone("Light", null, Start.x, Start.y - 1.6f, Start.z + 5f);
        return new Model("LoginFilm", rig)
            .With("Spark", Solid.Gem(1).Scale(0.07f).Paint(Palette.Lemon), Materials.Glow, on: "Light")
            .With(
                new Motion("Film", 4f) { Stays = true }.Sheet(
                    """
                    shift Eye   0: 0 0 0 | 2.2: -4.5 -4.5 5 | 4: -3.1 -7.1 11.6
                    turn  Eye   0: 16 -14 0 | 2.2: 12 10 0 | 4: 6 17 0
                    shift Light 0: 0 0 0 | 1: -2 -1.2 3 | 2: -4.6 -3.8 6 | 3: -4.4 -5.4 10.4 | 4: -4.25 -5.5 12.6
                    """
                )
            );
    }
}
