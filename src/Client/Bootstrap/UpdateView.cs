/// <summary>Receives those messages of an update that have no command.</summary>
public class UpdateView : View
{
    protected override void OnCreated() =>
        AppFacade.Instance.RegisterView(this, "UpdateMessage", "UpdateExtract", "UpdateDownload", "UpdateProgress");
}
