using Lua;

/// <summary>Lets scripts show dialogues and tips, and holds the texts of speech bubbles.</summary>
public static class DialogueManager
{
    public const string TEXT_ROOT = "text";

    public delegate bool DialogueDelegate(string id);
    public delegate bool DialogueDelegateWithCallback(string id, Action? onClosed);

    /// <summary>The texts of a speech bubble.</summary>
    public class Dialogue3DData : IDataRow
    {
        public string dialogueID = "";

        /// <summary>Shows one random text instead of all.</summary>
        public bool randomly;

        /// <summary>Seconds for each text; 0 for the bubble's default.</summary>
        public float interval;
        public List<string> allTexts = [];

        public bool valid => allTexts.Count > 0;

        public void From(TableHandle lt)
        {
            dialogueID = lt.GetString("dialogueID");
            randomly = lt.GetBoolean("randomly");
            interval = lt.GetFloat("interval");
            for (int number = 1; lt.GetString(TEXT_ROOT + number) is { Length: > 0 } text; number++)
                allTexts.Add(text);
        }

        /// <summary>The index of the text to show; -1 for all. Uses the simulation's random numbers.</summary>
        public int Choose() => randomly && valid ? SimulationRandom.Range(0, allTexts.Count) : -1;
    }

    private static readonly DataTable<string, Dialogue3DData> speeches = new(
        data => data.dialogueID,
        data => $"Duplicated dialogue 3D data [{data.dialogueID}]"
    );

    // Set by scripts.
    public static DialogueDelegateWithCallback? showDialogueAction;
    public static DialogueDelegate? closeDialogueAction;
    public static DialogueDelegate? isDialogueTriggeredAction;
    public static DialogueDelegate? recordTriggeredDialogueAction;
    public static DialogueDelegateWithCallback? showTipAction;
    public static DialogueDelegate? closeTipAction;
    public static DialogueDelegate? isTipTriggeredAction;
    public static DialogueDelegate? recordTriggeredTipAction;

    /// <param name="record">Whether to record that it was shown.</param>
    public static void ShowDialogue(string dialogueID, bool record, Action? onClosed) =>
        Show(dialogueID, record, onClosed, showDialogueAction, recordTriggeredDialogueAction);

    public static void CloseDialogue(string dialogueID) => closeDialogueAction?.Invoke(dialogueID);

    public static bool IsDialogueTriggered(string dialogueID) => isDialogueTriggeredAction?.Invoke(dialogueID) == true;

    /// <inheritdoc cref="ShowDialogue"/>
    public static void ShowTip(string tipID, bool record, Action? onClosed) =>
        Show(tipID, record, onClosed, showTipAction, recordTriggeredTipAction);

    public static void CloseTip(string tipID) => closeTipAction?.Invoke(tipID);

    public static bool IsTipTriggered(string tipID) => isTipTriggeredAction?.Invoke(tipID) == true;

    /// <summary>Does nothing, but scripts call it.</summary>
    public static void OnTipFinished(string tipID) { }

    /// <summary>Loads the texts of speech bubbles: rows with a dialogueID, text1, text2 and so on.</summary>
    public static void InitDialogue3D(TableHandle lt) => speeches.Load(lt);

    public static Dialogue3DData? GetDialogue3DData(string dialogueID) => speeches.Find(dialogueID);

    private static void Show(
        string id,
        bool record,
        Action? onClosed,
        DialogueDelegateWithCallback? show,
        DialogueDelegate? remember
    )
    {
        if (show?.Invoke(id, onClosed) == true && record)
            remember?.Invoke(id);
    }
}
