namespace EventHandler;

/// <summary>Holds after a custom camera animation has finished.</summary>
public class CustomizedCameraOverCondition : BaseCondition
{
    private bool isOver;

    public override void Init() { }

    public override bool Evaluate() => isOver;

    protected override void OnCreated() => this.Listen(MessengerEvents.ON_CUSTOMIZED_CAMERA_OVER, () => isOver = true);
}
