using Engine;

/// <summary>Shows the local player and the current boss in a panel each.</summary>
public class FighterPanels : Component
{
    private const float WeakShare = 0.3f;

    private Remembered<FightableCharacter> shownPlayer;
    private Remembered<FightableCharacter> shownBoss;

    public CharacterInfoUIHandler? player;
    public CharacterInfoUIHandler? boss;

    /// <summary>The most HP in one layer of a boss's bar.</summary>
    public int bossBarHP = 200;

    /// <summary>The player's SP.</summary>
    public ProgressBar? sp;

    /// <summary>The player's HP bar, which changes its colour when the HP are low.</summary>
    public Sprite? hp;

    public Color hpColor = Color.White;
    public Color weakColor = Color.White;

    protected override void OnFrame()
    {
        Player? self = RoomStatic.GetSelfPlayer();
        Show(player, self, ref shownPlayer, NameOf(self));
        if (self is { maxSP: > 0 })
            sp?.Value = (float)self.curSP / self.maxSP;
        hp?.Color = self?.GetHpRatio() < WeakShare ? weakColor : hpColor;
        FightableCharacter? leader = FindBoss();
        if (leader != null)
            boss?.SetHPBarBase(FindLayerSize(leader.maxHP));
        Show(boss, leader, ref shownBoss, NameOf(leader));
    }

    /// <summary>All layers are equal: after a small one on top, the number beside the bar would rise.</summary>
    private float FindLayerSize(int maxHP) => maxHP / MathF.Ceiling((float)maxHP / bossBarHP);

    private static FightableCharacter? FindBoss()
    {
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
        {
            if (!fighter.isDead && IsBoss(fighter))
                return fighter;
        }
        return null;
    }

    private static bool IsBoss(FightableCharacter fighter) =>
        fighter is Monster { isBoss: true } || fighter.GetComponent<MonsterPlayer>() is { isBoss: true };

    private static string? NameOf(FightableCharacter? fighter) =>
        fighter is Player player ? player.playerData.name : (fighter as Monster)?.monsterName;

    private static void Show(
        CharacterInfoUIHandler? panel,
        FightableCharacter? fighter,
        ref Remembered<FightableCharacter> shown,
        string? name
    )
    {
        panel?.SceneObject.SetActive(fighter != null);
        if (panel == null)
            return;
        if (fighter != shown)
        {
            shown = fighter;
            panel.SetCharacter(fighter);
        }
        // In a shared fight, the player may get his name later.
        panel.Transform.Find("Title")?.GetComponent<Label>()?.Key = name ?? "";
    }
}
