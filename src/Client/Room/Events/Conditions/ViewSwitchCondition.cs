namespace EventHandler;

/// <summary>Holds from when the scripts have changed the view.</summary>
public class ViewSwitchCondition : BaseCondition
{
    private bool eventCaught;

    public bool loadView = true;
    public bool unloadView;

    public override void Init() { }

    public override bool Evaluate() => eventCaught;

    protected override void OnCreated()
    {
        this.Listen<string>(MessengerEvents.ON_VIEW_LOADED, _ => eventCaught |= loadView);
        this.Listen<object?>(MessengerEvents.ON_VIEW_UNLOADED, _ => eventCaught |= unloadView);
    }
}
