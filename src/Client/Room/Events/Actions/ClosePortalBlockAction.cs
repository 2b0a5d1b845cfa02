using Engine;

namespace EventHandler;

/// <summary>Takes away what blocks portals.</summary>
public class ClosePortalBlockAction : BaseAction
{
    public SceneObject?[] portalBlocks = [];

    public override void Execute(EventHandlerHandler handler) => this.InNextStep(() => portalBlocks.SetActive(false));
}
