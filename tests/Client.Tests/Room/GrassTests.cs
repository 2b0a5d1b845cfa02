/*
 * Checks how grass and invisibility change what the player on this machine sees, read from the
 * alpha of each material. For a character 0 is hidden, 0.5 is hiding but seen, and 1 is in the
 * open; the grass itself goes to 0.5 while somebody of the own side is in it. Most of the file
 * calls the grass directly to add and remove players, and the last test lets the physics find
 * them.
 */
using Engine;
using Lockstep.Collision;
using StatusEffectNameSpace;

/// <summary>Who is seen in high grass, by the player on this machine and a friend.</summary>
public class GrassTests : DuelTest
{
    private CloakGrass MakeGrass(string name) => Show(new SceneObject(name)).AddComponent<CloakGrass>();

    /// <summary>
    /// Gives each item a material of its own, so that the alpha of one can't change that of
    /// another. The grass has no RendererHolder to remove, hence the null check.
    /// </summary>
    private SceneObject Show(SceneObject item)
    {
        item.AddComponent<MeshRenderer>().SharedMaterials = [new Material(Shader.Missing)];
        item.GetComponent<RendererHolder>()?.Destroy(); // It doesn't know renderers that are added later.
        return item;
    }

    private static float AlphaOf(Component item) => item.GetComponent<MeshRenderer>()!.SharedMaterials[0]!.Color.a;

    [Fact]
    public void An_opponent_is_seen_while_a_friend_is_in_the_same_grass_or_sees_him()
    {
        Player self = Add(Self);
        Player friend = Add(3, faction: Self);
        Player opponent = Add(2);
        Show(opponent.SceneObject);
        CloakGrass grass = MakeGrass("Grass");

        grass.AddPlayerToGrass(opponent);
        Assert.Equal((0f, 1f), (AlphaOf(opponent), AlphaOf(grass)));
        grass.AddPlayerToGrass(friend);
        grass.AddPlayerToGrass(self);
        Assert.Equal((0.5f, 0.5f), (AlphaOf(opponent), AlphaOf(grass)));
        // The friend is still inside, and that is enough to keep both the opponent and the grass
        // see-through.
        grass.RemovePlayerFromGrass(self);
        Assert.Equal((0.5f, 0.5f), (AlphaOf(opponent), AlphaOf(grass)));
        grass.RemovePlayerFromGrass(friend);
        Assert.Equal((0f, 1f), (AlphaOf(opponent), AlphaOf(grass)));
        // Hiding works through the alpha alone: the opponent's visible flag stays true even at
        // alpha 0.
        Assert.Equal((true, true), (opponent.visible, grass.IsPlayerInThere(2)));

        grass.AddPlayerToGrass(friend);
        // Reported before the friend leaves. Afterwards the opponent is still seen, at 0.5,
        // because the friend has him in sight, while the grass is solid again with no friend in
        // it.
        friend.OtherPlayerInEyeSight(opponent.networkID);
        grass.RemovePlayerFromGrass(friend);
        Assert.Equal((0.5f, 1f), (AlphaOf(opponent), AlphaOf(grass)));
        grass.RemovePlayerFromGrass(opponent);
        Assert.Equal(1f, AlphaOf(opponent));
    }

    [Fact]
    public void The_invisible_stay_so_beside_grass_and_until_the_last_effect_ends()
    {
        Player self = Add(Self);
        Player friend = Add(3, faction: Self);
        Player opponent = Add(2);
        Show(friend.SceneObject);
        Show(opponent.SceneObject);
        (CloakGrass left, CloakGrass right) = (MakeGrass("Left"), MakeGrass("Right"));
        // Two effects each, so that ending one leaves the other at work.
        foreach (Player player in (Player[])[friend, opponent])
        {
            AddInvisibility(player, "Mist");
            AddInvisibility(player, "Veil");
        }
        Assert.Equal("0.5 0", Alphas());

        // Sharing the grass reveals even an invisible opponent; when he leaves it, his
        // invisibility hides him again.
        left.AddPlayerToGrass(self);
        left.AddPlayerToGrass(opponent);
        Assert.Equal("0.5 0.5", Alphas());
        left.RemovePlayerFromGrass(opponent);
        Assert.Equal("0.5 0", Alphas());

        End("Mist");
        Assert.Equal(("0.5 0", true), (Alphas(), opponent.cloaking));
        // The friend joins the player on this machine in the left grass while the opponent is
        // alone in the right one. When the last effect ends, cloaking turns false, yet the alphas
        // stay the same because the grass now does the hiding.
        left.AddPlayerToGrass(friend);
        right.AddPlayerToGrass(opponent);
        End("Veil");
        Assert.Equal(("0.5 0", false), (Alphas(), opponent.cloaking));
        friend.OnReCloak(); // He leaves the sight of the player on this machine.
        Assert.Equal("0.5 0", Alphas());
        left.RemovePlayerFromGrass(friend);
        right.RemovePlayerFromGrass(opponent);
        Assert.Equal("1 1", Alphas());

        AddInvisibility(opponent, "Mist");
        Assert.Equal("1 0", Alphas());
        End("Mist");
        Assert.Equal("1 1", Alphas());

        string Alphas() => $"{AlphaOf(friend)} {AlphaOf(opponent)}";

        // Takes the effect from both players. At the last call the friend no longer has "Mist", so
        // removing an effect that isn't there must do no harm.
        void End(string effect)
        {
            friend.statusController!.RemoveStatus(effect, removeRemotely: false);
            opponent.statusController!.RemoveStatus(effect, removeRemotely: false);
        }
    }

    [Fact]
    public void Who_only_watches_sees_everybody_who_hides()
    {
        Player hidden = Add(2);
        Show(hidden.SceneObject);
        // No player here has the id 0, so nobody in the battle is on this machine. Whoever hides
        // is then shown at 0.5 and never at 0.
        BaseRoom.SetSelfPlayerID(0);
        CloakGrass grass = MakeGrass("Grass");
        grass.AddPlayerToGrass(hidden);
        Assert.Equal(0.5f, AlphaOf(hidden));
        grass.RemovePlayerFromGrass(hidden);
        Assert.Equal(1f, AlphaOf(hidden));
        AddInvisibility(hidden, "Mist");
        Assert.Equal(0.5f, AlphaOf(hidden));
    }

    private static void AddInvisibility(Player player, string name)
    {
        var holder = new SceneObject(name);
        var effect = holder.AddComponent<StatusEffect>();
        effect.name = effect.effectTag = name;
        // It never runs out by itself, so only RemoveStatus ends it and the tests decide when.
        effect.lifecycle = StatusEffect.Lifecycle.Forever;
        effect.subLogics = [holder.AddComponent<InvisibilityLogic>()];
        // An effect that was refused would make the alphas checked later meaningless.
        Assert.True(player.statusController!.AddStatus(effect, player.SceneObject, triggerBuffName: null));
    }

    [Fact]
    public void It_hides_only_while_it_is_there()
    {
        Player self = Add(Self);
        SceneObject grass = Template
            .Read(
                World,
                """
                { "components": { "KvTransform": {}, "CloakGrass": {},
                  "KvColliderProxy": { "isTrigger": true, "allColliderInfos": [{ "colType": "Sphere", "radius": 2 }] } } }
                """,
                "Grass"
            )
            .Copy();
        // The collider is handed to the physics before the battle begins; the grass finds players
        // through it.
        KvPhysicsManager.instance.AddCollider(grass.GetComponent<KvColliderProxy>()!);
        Begin();
        Assert.True(IsHidden());
        grass.SetActive(false);
        Assert.False(IsHidden());
        grass.SetActive(true);
        Assert.True(IsHidden());
        // The player is gone for a step and then comes back to the same place: he has to be found
        // again without having moved.
        self.SceneObject.SetActive(false);
        Step();
        self.SceneObject.SetActive(true);
        Assert.True(IsHidden());
        self.EnableCollider(false);
        Assert.False(IsHidden());
        self.EnableCollider(true);
        Assert.True(IsHidden());
        grass.Destroy();
        Assert.False(IsHidden());

        // Not a plain question: it runs two steps first, so that a change made just before can
        // reach the player.
        bool IsHidden()
        {
            Step(2);
            return self.GetCurCloakGrass(needOppoGrass: false).Count > 0;
        }
    }
}
