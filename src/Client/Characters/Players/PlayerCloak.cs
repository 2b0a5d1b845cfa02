using Engine;

/// <summary>Hides a player in tall grass, and keeps which other players it sees.</summary>
public sealed class PlayerCloak(Player player)
{
    private const string EyeSightName = "EyeSight";
    private const float Shown = 1f;
    private const float Gone = 0f;

    private Shader? shader;
    private CloakOperator? fading;

    /// <summary>How many effects make the player invisible now.</summary>
    private int invisibilities;

    /// <summary>The alpha that hid the player last.</summary>
    private float alpha = Shown;

    /// <summary>The patches of grass that the player stands in.</summary>
    public List<CloakGrass> Grasses { get; } = [];

    /// <summary>The ids of the players in its sight. An id may be there several times.</summary>
    public List<int> Seen { get; } = [];

    public EyeSight? EyeSight { get; private set; }

    /// <summary>Whether the player on this machine can't see the player at all.</summary>
    public bool IsGone => fading != null && alpha == Gone;

    private static GameGlobalSettings.CloakLogicSetting Settings =>
        GameGlobalSettings.Instance?.cloakLogicSetting ?? new();

    /// <summary>
    /// Whether the player is on the side of the player on this machine. For somebody who only watches, all are: he may be
    /// following one who hides.
    /// </summary>
    private bool IsFriendHere =>
        BaseRoom.current is { SelfPlayerID: 0 } || FactionManager.Instance.IsSelfTeamFriend(player);

    /// <summary>
    /// Whether the player is on the side of the player on this machine, or seen by that side. Then it is drawn half
    /// transparent, not invisible.
    /// </summary>
    private bool IsKnownHere => IsFriendHere || RoomStatic.IsInSelfTaemEyeSight(player.networkID);

    /// <summary>What the player on this machine sees of an invisible player: its own side half transparent.</summary>
    private float InvisibleAlpha => IsFriendHere ? Settings.characterCloakAlpha : Gone;

    public void Fade(float targetAlpha)
    {
        // Who was seen in grass is invisible again outside.
        if (targetAlpha == Shown && player.cloaking)
            targetAlpha = InvisibleAlpha;
        fading?.Release();
        fading = null;
        if (!player.isSelf)
            ShowCompany(targetAlpha != Gone);
        if (targetAlpha == Shown)
            return;
        alpha = targetAlpha;
        shader ??= player.World.Assets.Find<Shader>(Settings.characterShader);
        int priority = (GameGlobalSettings.Instance?.rendererOperatorPriority ?? new()).cloakOperator;
        fading = player
            .SceneObject.GetOrAddComponent<RendererHolder>()
            .BuildOperator<CloakOperator>(priority, [shader, targetAlpha]);
    }

    public void Enter(CloakGrass grass)
    {
        Grasses.Add(grass);
        Fade(IsKnownHere ? Settings.characterCloakAlpha : Gone);
    }

    public void Exit(CloakGrass grass)
    {
        Grasses.Remove(grass);
        if (player.IsAIOn)
            player.robotAI.OrNone()?.OnPlayExitGrass(grass.SceneObject.Name);
        if (Grasses.Count == 0)
            Fade(Shown);
        else if (alpha == Settings.characterCloakAlpha && !IsKnownHere)
            Fade(Gone);
    }

    /// <summary>Each one calls back to <see cref="Exit"/>.</summary>
    public void LeaveAllGrass()
    {
        foreach (CloakGrass grass in Grasses.ToArray())
            grass.RemovePlayerFromGrass(player);
    }

    public List<string> GetGrassNames(bool withOpponent)
    {
        List<string> names = [.. Grasses.Select(static grass => grass.SceneObject.Name)];
        if (withOpponent && player.lockedOpponent is Player opponent)
            names.AddRange(opponent.GetCurCloakGrass(needOppoGrass: false));
        return names;
    }

    public void BeFound()
    {
        if (Grasses.Count > 0)
            Fade(Settings.characterCloakAlpha);
    }

    public void BeLost()
    {
        if (Grasses.Count > 0)
            Fade(IsKnownHere ? Settings.characterCloakAlpha : Gone);
    }

    public void BecomeInvisible()
    {
        invisibilities++;
        player.cloaking = true;
        Fade(InvisibleAlpha);
    }

    /// <summary>Ends one of the effects. After the last one the player is seen again, unless grass hides it.</summary>
    public void EndInvisibility()
    {
        if (--invisibilities > 0)
            return;
        player.cloaking = false;
        if (Grasses.Count > 0)
            BeLost();
        else
            Fade(Shown);
    }

    public void AddEyesight()
    {
        if (!Settings.enableEyeSight)
            return;
        SceneObject? eyes = player.Transform.Find(EyeSightName)?.SceneObject;
        if (eyes == null)
        {
            eyes = new(EyeSightName);
            eyes.Transform.AttachToParent(player.Transform);
        }
        EyeSight = eyes.GetOrAddComponent<EyeSight>();
    }

    /// <summary>Resets hiding and sight for the next life.</summary>
    public void Reset()
    {
        player.cloaking = false;
        Fade(Shown);
        LeaveAllGrass();
        Grasses.Clear();
        Seen.Clear();
        alpha = Shown;
    }

    /// <summary>Shows or hides the mark of the player's side and its floating panels.</summary>
    private void ShowCompany(bool isShown)
    {
        player.factionEffect.OrNone()?.SetActive(isShown);
        Messenger.Broadcast(MessengerEvents.ON_PLAY_CLOAK, player, isShown && !player.isDead);
    }
}
