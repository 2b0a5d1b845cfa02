using Engine;

namespace EventHandler;

/// <summary>Removes obstacles in front of portals.</summary>
public class ClosePortalBlockAction : FightAction
{
    public SceneObject?[] portalBlocks = [];

    protected override void Change() => portalBlocks.SetActive(false);
}
