using Engine;

/// <summary>Fills a label with a text that the scripts supply, such as the words of an NPC.</summary>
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
                // The text may arrive after the label has got another id.
                if (label.IsAlive() && textID == asked)
                    label.Key = text;
            }
        );
    }
}
