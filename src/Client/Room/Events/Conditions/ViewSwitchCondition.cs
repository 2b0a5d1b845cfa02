/*
 * Latches view events of the chosen kinds; nothing clears the latch, so it keeps holding.
 */
namespace EventHandler;

/// <summary>Holds after the scripts have loaded or unloaded a view.</summary>
public class ViewSwitchCondition : BaseCondition
{
    private bool eventCaught;

    public bool loadView = true;
    public bool unloadView;

    public override void Init() { }

    public override bool Evaluate() => eventCaught;

    protected override void OnCreated()
    {
        // The event's argument is ignored, so any view counts. With both options false, the
        // condition never holds.
        this.Listen<string>(MessengerEvents.ON_VIEW_LOADED, _ => eventCaught |= loadView);
        this.Listen<object?>(MessengerEvents.ON_VIEW_UNLOADED, _ => eventCaught |= unloadView);
    }
}
