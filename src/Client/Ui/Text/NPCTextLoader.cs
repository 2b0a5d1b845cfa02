using Engine;

/// <summary>Fills a label with what somebody has to say.</summary>
public class NPCTextLoader : Component
{
    public string textID = "";

    protected override void OnEnabled()
    {
        if (GetComponent<Label>() is not { } label)
            return;
        label.Text = "";
        string asked = textID;
        UIDataManager.GetNPCText(
            asked,
            text =>
            {
                // The answer may come when the label tells something else.
                if (label.IsAlive() && textID == asked)
                    label.Key = text;
            }
        );
    }
}
