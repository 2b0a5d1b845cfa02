/// <summary>Takes the messages of an update that nobody else wants.</summary>
public class UpdateView : View
{
    protected override void OnCreated() =>
        AppFacade.Instance.RegisterView(this, "UpdateMessage", "UpdateExtract", "UpdateDownload", "UpdateProgress");
}
