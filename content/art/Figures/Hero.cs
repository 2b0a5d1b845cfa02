/*
 * Supplies the skeleton and the body parts from which heroes are put together. Rig fixes the
 * bones; Arms and Legs read their rest positions from the rig they are given, while Coat, Belt,
 * Face and Bare use fixed heights that have to match it. Each part is painted and tied to bones
 * before it is returned, so a caller just adds the parts up. Limbs are built on the right side and
 * mirrored as the last step.
 */
using Engine;

namespace Art;

/// <summary>What all heroes share: one skeleton, so that heads, bodies and clips fit each of them, and the plain limbs.</summary>
public static class Hero
{
    /// <summary>
    /// Shared with Hairdo, so that faces and hair follow one head shape. The bones Eyes and
    /// FacePoint are placed by hand near it and don't move along when it changes.
    /// </summary>
    public static readonly Skull Skull = new(new(0f, 1.15f, 0.01f), new(0.285f, 0.262f, 0.268f), chin: 0.28f);

    private static readonly Quaternion Held = Quaternion.Euler(130f, 0f, 0f);

    /// <summary>
    /// Positions are in the space of the whole figure, not relative to the parent: the foot's 0.085
    /// is its height above the ground. A Dangle offset, however, starts at its bone. For Hair and
    /// Cape it ends exactly at the next bone, such as 1.3 - 0.16 = 1.14 and -0.2 - 0.1 = -0.3 for
    /// HairTip, so moving one of these bones means changing the offset too.
    /// </summary>
    public static Rig Rig() =>
        new Rig()
            .Bone("Hips", null, 0f, 0.5f, 0f)
            .Bone("Spine", "Hips", 0f, 0.58f, 0f)
            .Bone("Chest", "Spine", 0f, 0.7f, 0f)
            .Bone("Head", "Chest", 0f, 0.88f, 0f)
            .Bone("Eyes", "Head", 0f, 1.11f, 0.23f)
            .Bone("Hair", "Head", 0f, 1.3f, -0.2f)
            .Bone("HairTip", "Hair", 0f, 1.14f, -0.3f)
            .Bone("HatTip", "Head", 0f, 1.56f, -0.03f)
            .Bone("Cape", "Chest", 0f, 0.82f, -0.13f)
            .Bone("CapeTip", "Cape", 0f, 0.56f, -0.18f)
            .Pair("Arm", "Chest", 0.165f, 0.81f, 0f)
            .Pair("Fore", "Arm", 0.255f, 0.69f, 0f)
            .Pair("Hand", "Fore", 0.325f, 0.565f, 0.01f)
            .Pair("Leg", "Hips", 0.095f, 0.47f, 0f)
            .Pair("Shin", "Leg", 0.1f, 0.28f, 0.012f)
            .Pair("Foot", "Shin", 0.105f, 0.085f, -0.015f)
            .Dangle("Hair", new(0f, -0.16f, -0.1f), stiffness: 140f, damping: 9f, weight: 0.25f, limit: 55f)
            .Dangle("HairTip", new(0f, -0.2f, -0.04f), stiffness: 90f, damping: 7f, weight: 0.3f, limit: 60f)
            .Dangle("HatTip", new(0f, 0.2f, -0.05f), stiffness: 150f, damping: 7f, weight: 0.2f, limit: 45f)
            .Dangle("Cape", new(0f, -0.26f, -0.05f), stiffness: 60f, damping: 8f, weight: 0.35f, limit: 75f)
            .Dangle("CapeTip", new(0f, -0.24f, -0.03f), stiffness: 45f, damping: 7f, weight: 0.4f, limit: 60f)
            .Point("FacePoint", "Head", 0f, 1.15f, 0.27f)
            .Point("WeaponR", "HandR", 0.345f, 0.52f, 0.02f, Held)
            .Point("WeaponL", "HandL", -0.345f, 0.52f, 0.02f, Held)
            .Point("HudPivot", null, 0f, 2f, 0f)
            .Point("HeadFXPivot", null, 0f, 1.9f, 0f);

    /// <summary>A sleeve from shoulder to wrist and a mitten.</summary>
    public static Solid Arms(Rig rig, Color sleeve, Color cuff, Color hand)
    {
        Vector3 shoulder = rig.RestOf("ArmR");
        Vector3 elbow = rig.RestOf("ForeR");
        Vector3 wrist = rig.RestOf("HandR");
        Vector3 down = (wrist - elbow).Normalized;
        // A radius of 0 closes the sleeve inside the shoulder. The other end stays open, 0.015
        // before the wrist, where the cuff covers it.
        Solid arm = Solid
            .Tube(
                7,
                (shoulder - new Vector3(0.045f, -0.02f, 0f), 0f),
                (shoulder + new Vector3(0.01f, 0.005f, 0f), 0.075f),
                (Vector3.Lerp(shoulder, elbow, 0.55f), 0.066f),
                (elbow, 0.057f),
                (Vector3.Lerp(elbow, wrist, 0.6f), 0.058f),
                (wrist - down * 0.015f, 0.06f)
            )
            .Paint(sleeve.Deeper(0.12f), sleeve);
        // Starts narrower than the sleeve, 0.05 against 0.06, so that its edge is hidden inside.
        // The last two rings share one spot, which closes the cuff with a flat disc.
        Solid band = Solid
            .Tube(
                7,
                (wrist - down * 0.04f, 0.05f),
                (wrist - down * 0.035f, 0.072f),
                (wrist + down * 0.015f, 0.07f),
                (wrist + down * 0.015f, 0f)
            )
            .Paint(cuff);
        // The turn of 28 degrees lines the mitten up with the forearm, which leans by about 29
        // (0.07 sideways on 0.125 down). It is a fixed number and doesn't follow changes to the
        // rig. The mitten's middle lies almost on the point WeaponR.
        Solid fist = Solid.Ball(0.068f, 7, 5).Scale(0.85f, 1.1f, 1f).Turn(0f, 0f, 28f).Move(wrist + down * 0.05f);
        Solid thumb = Solid
            .Ball(0.03f, 5, 4)
            .Scale(0.9f, 1.35f, 0.9f)
            .Turn(-24f, 0f, 0f)
            .Move(wrist + down * 0.035f + new Vector3(-0.03f, 0f, 0.05f));
        fist.Add(thumb).Paint(hand.Deeper(0.08f), hand);
        // The sleeve is shared by two bones so that it bends at the elbow; cuff and mitten stay
        // rigid on one bone each.
        return new Solid()
            .Add(arm.Ride(rig, 0.09f, "ArmR", "ForeR"), band.Ride("ForeR"), fist.Ride("HandR"))
            .AddMirrored();
    }

    /// <summary>Trousers and sturdy boots with a turned-down top.</summary>
    public static Solid Legs(Rig rig, Color trousers, Color boots, Color trim)
    {
        Vector3 hip = rig.RestOf("LegR");
        Vector3 knee = rig.RestOf("ShinR");
        Vector3 ankle = rig.RestOf("FootR");
        Solid leg = Solid
            .Tube(
                7,
                (hip + new Vector3(-0.02f, 0.04f, 0f), 0.062f),
                (hip - new Vector3(0.01f, 0.03f, 0f), 0.072f),
                (knee, 0.074f),
                (ankle + new Vector3(0f, 0.07f, 0f), 0.06f)
            )
            .Paint(trousers)
            .Ride(rig, 0.1f, "LegR", "ShinR");
        Solid shaft = Solid
            .Lathe(7, (0.07f, 0f), (0.074f, 0.1f))
            .Move(ankle - new Vector3(0f, 0.03f, 0f))
            .Paint(boots.Deeper(0.1f), boots)
            .Ride(rig, 0.05f, "ShinR", "FootR");
        // Begins at 0.065 above the ankle, just under the shaft's upper end at 0.07, and so hides
        // both that edge and the end of the trouser leg.
        Solid top = Solid
            .Lathe(7, (0.06f, 0f), (0.092f, 0.004f), (0.094f, 0.04f), (0.06f, 0.05f))
            .Move(ankle + new Vector3(0f, 0.065f, 0f))
            .Paint(trim)
            .Ride("ShinR");
        // Shaped before it is moved, so z is still measured from the shoe's middle: the toe gets
        // flatter and wider, the heel higher and narrower. Height is set without the ankle, which
        // keeps the shoe on the ground in any rig.
        Solid shoe = Solid
            .Box(0.145f, 0.1f, 0.25f, 0.035f)
            .Shape(static point =>
                point with
                {
                    y = point.y * (point.z > 0.05f ? 0.86f : 1.1f),
                    x = point.x * (1f + point.z * 0.5f),
                }
            )
            .Move(ankle.x + 0.005f, 0.058f, ankle.z + 0.045f)
            .Paint(boots);
        Solid sole = Solid
            .Box(0.132f, 0.024f, 0.232f, 0f)
            .Move(ankle.x + 0.005f, 0.012f, ankle.z + 0.045f)
            .Paint(boots.Deeper(0.45f));
        return new Solid().Add(leg, shaft, top, shoe.Ride("FootR"), sole.Ride("FootR")).AddMirrored();
    }

    /// <summary>A round coat from the neck to the skirt, whose lower part moves with the legs.</summary>
    public static Solid Coat(Rig rig, Color coat, Color hem, float skirt = 0.2f, float low = 0.36f)
    {
        // Rings go from the bottom up, so low has to stay under 0.45 for its fourth ring to remain
        // below the fixed one at 0.49. The two rings at 0.036 and 0.04 above low enclose the color
        // limit at 0.038, which gives the hem a sharp edge.
        Solid body = Solid
            .Lathe(
                10,
                (skirt * 0.8f, low),
                (skirt, low + 0.006f),
                (skirt * 0.985f, low + 0.036f),
                (skirt * 0.985f, low + 0.04f),
                (0.172f, 0.49f),
                (0.15f, 0.57f),
                (0.172f, 0.7f),
                (0.165f, 0.8f),
                (0.1f, 0.875f),
                (0f, 0.88f)
            )
            .Scale(1f, 1f, 0.82f)
            .Paint(point =>
                point.y < low + 0.038f ? hem : coat.Deeper(0.16f * (1f - Mathf.InverseLerp(low, 0.75f, point.y)))
            );
        // Returns two bones and the share of the second. The ranges join without a jump: Hips has
        // everything at 0.5, Spine at 0.6. Below 0.5 a leg gains up to 0.55 at the hem; with low
        // at 0.36, a point at 0.43 gets 0.275. Less than the full share keeps the skirt from
        // following one leg entirely.
        return body.Ride(point =>
        {
            if (point.y < 0.5f)
                return ("Hips", point.x > 0f ? "LegR" : "LegL", 0.55f * Mathf.InverseLerp(0.5f, low, point.y));
            return point.y < 0.6f
                ? ("Hips", "Spine", Mathf.InverseLerp(0.5f, 0.6f, point.y))
                : ("Spine", "Chest", Mathf.InverseLerp(0.6f, 0.72f, point.y));
        });
    }

    /// <summary>
    /// The small plate in the strap's color lies on the front of the buckle, at 0.142 + 0.012 =
    /// 0.154, and makes it look like a frame.
    /// </summary>
    public static Solid Belt(Color strap, Color buckle) =>
        new Solid()
            .Add(
                Solid
                    .Lathe(10, (0.14f, 0.522f), (0.172f, 0.526f), (0.17f, 0.574f), (0.14f, 0.578f))
                    .Scale(1f, 1f, 0.84f)
                    .Paint(strap),
                Solid.Box(0.075f, 0.066f, 0.024f, 0.012f).Move(0f, 0.55f, 0.142f).Paint(buckle),
                Solid.Box(0.036f, 0.03f, 0.012f, 0f).Move(0f, 0.55f, 0.154f).Paint(strap)
            )
            .Ride("Spine");

    /// <summary>The eyes have a bone of their own: they blink when it is pressed flat.</summary>
    public static Solid Face(Color iris, Color brows, float slope, Solid mouth) =>
        new Solid()
            .Add(Skull.Brows(brows, 27f, 11f, slope), Skull.Cheeks(Palette.Blush, 43f, -25f), mouth)
            .Ride("Head")
            .Add(Skull.Eyes(iris, 26f, -9f, 10.5f, 15.5f).Ride("Eyes"));

    /// <summary>A bare head. Its skin gets little shading, so that faces stay bright under any hat.</summary>
    public static Solid Bare(Color skin) => Skull.Head(skin).Ride("Head").Add(Neck(skin));

    /// <summary>
    /// Reaches from inside the coat, which closes at 0.88, up into the head, so that neither end
    /// shows.
    /// </summary>
    private static Solid Neck(Color skin) =>
        Solid.Lathe(8, (0.07f, 0.83f), (0.065f, 0.94f)).Paint(skin.Deeper(0.25f)).Ride("Head");
}
