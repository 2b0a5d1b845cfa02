using Engine;

namespace EventHandler;

/// <summary>Takes away what blocks portals.</summary>
public class ClosePortalBlockAction : FightAction
{
    public SceneObject?[] portalBlocks = [];

    protected override void Change() => portalBlocks.SetActive(false);
}
