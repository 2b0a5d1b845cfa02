namespace StatusEffectNameSpace;

/// <summary>Makes a player invisible. Its own side sees it half transparent.</summary>
public class InvisibilityLogic : CharacterBaseLogic
{
    public override void OnStart()
    {
        if (character is not Player player)
            return;
        player.cloaking = true;
        GameGlobalSettings.CloakLogicSetting settings = GameGlobalSettings.Instance?.cloakLogicSetting ?? new();
        bool isSeen = FactionManager.Instance.IsSelfTeamFriend(player);
        player.StartCloak(isSeen ? settings.characterCloakAlpha : 0f);
    }

    public override void OnFinish()
    {
        if (character is not Player player)
            return;
        player.cloaking = false;
        player.StartCloak(1f);
    }

    public override bool OnUpdate() => true;
}
