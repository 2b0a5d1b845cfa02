/// <summary>Ends the stage.</summary>
public class RoomFinishBehavoir : RoomBehavior
{
    public enum Type
    {
        Success,
        Fail,
    }

    public Type finishType;

    protected override void OnActivatedInternal()
    {
        if (finishType == Type.Fail)
            RoomStatic.Fail();
        else
            RoomStatic.Finish();
        // Runs actionsOnFinished after the stage's result is reported; actionsOnActivated follow
        // once this method returns.
        End();
    }
}
