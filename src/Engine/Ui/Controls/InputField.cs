using System.Text;

namespace Engine;

public enum InputValidation
{
    None,
    Integer,
    Decimal,

    /// <summary>Latin letters and digits.</summary>
    Alphanumeric,

    /// <summary>Letters and digits of any script, and the underscore.</summary>
    Name,
}

/// <summary>One line of text that the player types into a label.</summary>
public sealed partial class InputField : Control, IDragTaker
{
    private const char PasswordMark = '*';

    private string text = "";

    /// <summary>The label that shows what was typed.</summary>
    public Label? Label { get; set; }

    public string Text
    {
        get => text;
        set => SetText(value ?? "", (value ?? "").Length);
    }

    /// <summary>Shown while the text is empty: the key of a text, or the text itself.</summary>
    public string Placeholder { get; set; } = "";
    public Color PlaceholderColor { get; set; } = new(1f, 1f, 1f, 0.45f);
    public Color CaretColor { get; set; } = Color.White;
    public Color SelectionColor { get; set; } = new(0.35f, 0.6f, 1f, 0.5f);

    /// <summary>The greatest length of the text, in characters; 0 for no limit.</summary>
    public int CharacterLimit { get; set; }
    public InputValidation Validation { get; set; }
    public bool IsPassword { get; set; }

    /// <summary>Called when the player ends the text with Enter, with the field.</summary>
    public Action<InputField>? Submitted { get; set; }

    /// <summary>Called at every change of the text, with the field.</summary>
    public Action<InputField>? Changed { get; set; }

    /// <summary>Whether key presses go to this field.</summary>
    public bool IsFocused { get; private set; }

    /// <summary>Gives the field the keyboard focus, as a touch does.</summary>
    public void Focus() => World.Ui.Select(SceneObject);

    /// <summary>Does the same as pressing Enter.</summary>
    public void Submit()
    {
        Submitted?.Invoke(this);
        SceneObject.SendMessage("OnSubmit");
        if (IsFocused)
            World.Ui.Select(null);
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        MakeCaret();
        ShowText();
    }

    protected internal override void OnDisabled()
    {
        if (IsFocused)
            World.Ui.Select(null);
        IsFocused = false;
        base.OnDisabled();
    }

    private void OnSelect(bool isSelected)
    {
        if (isSelected == IsFocused)
            return;
        IsFocused = isSelected;
        textBefore = text;
        blinkTime = World.Clock.RealTime;
        ShowText();
    }

    private void SetText(string newText, int newCaret)
    {
        if (CharacterLimit > 0 && newText.Length > CharacterLimit)
            newText = newText[..CharacterLimit];
        caret = anchor = System.Math.Clamp(newCaret, 0, newText.Length);
        blinkTime = SceneObject.ActiveInHierarchy ? World.Clock.RealTime : 0f;
        bool isNew = newText != text;
        text = newText;
        ShowText();
        if (isNew && IsRunning)
            Changed?.Invoke(this);
    }

    private bool Allows(Rune letter, bool isFirst, bool hasPoint) =>
        Validation switch
        {
            InputValidation.Integer => Rune.IsDigit(letter) || letter.Value == '-' && isFirst,
            InputValidation.Decimal => Rune.IsDigit(letter)
                || letter.Value == '-' && isFirst
                || letter.Value == '.' && !hasPoint,
            InputValidation.Alphanumeric => letter.IsAscii && Rune.IsLetterOrDigit(letter),
            InputValidation.Name => Rune.IsLetterOrDigit(letter) || letter.Value == '_',
            _ => !Rune.IsControl(letter),
        };
}
