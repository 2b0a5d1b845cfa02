/*
 * Edits the text of the focused field and draws its caret and selection. Each frame, OnFrame takes
 * the typed letters and key strokes, repeats held keys and lets the caret blink. Changes of the
 * text go through SetText, which also ends the selection; moves of the caret go through MoveCaret
 * or SelectAll. All of them finish in ShowText, which first chooses the visible part of the text,
 * then fills the label and at last places the boxes. The caret, the anchor and firstShown are
 * indices into the whole text, while the label counts from firstShown.
 */
using System.Text;

namespace Engine;

// The caret, the selection and the keys.
public sealed partial class InputField
{
    private const float BlinkTime = 0.5f;
    private const float RepeatDelay = 0.4f;
    private const float RepeatTime = 0.04f;

    /// <summary>More don't fit into the line of any screen.</summary>
    private const int MostLettersShown = 2000;

    /// <summary>
    /// Many keyboard layouts report AltGr as Control and Alt together. Obey uses this as a mask, so
    /// that letters typed with AltGr aren't taken for shortcuts.
    /// </summary>
    private const KeyModifiers AltGr = KeyModifiers.Control | KeyModifiers.Alt;

    private static readonly Key[] RepeatingKeys = [Key.Backspace, Key.Delete, Key.Left, Key.Right];

    private Box? caretBox;
    private Box? selectionBox;
    /// <summary>
    /// The text when the focus last changed; Cancel restores it.
    /// </summary>
    private string textBefore = "";
    /// <summary>
    /// An index between UTF-16 units, from 0 to the text's length.
    /// </summary>
    private int caret;

    // The other end of the selection; at the caret when nothing is selected.
    private int anchor;

    // The first letter that is shown of a text too long for its label.
    private int firstShown;
    /// <summary>
    /// The label's width when firstShown was last found; OnFrame compares it to notice a resized
    /// label.
    /// </summary>
    private int shownWidth;
    /// <summary>
    /// The time at which the caret's blinking starts anew, with the caret visible.
    /// </summary>
    private float blinkTime;
    private float nextRepeat;

    private int SelectionStart => System.Math.Min(caret, anchor);
    private int SelectionEnd => System.Math.Max(caret, anchor);

    /// <summary>The text has changed since the field got the focus.</summary>
    internal bool IsEdited => IsFocused && text != textBefore;

    /// <summary>
    /// Shift as it is now. Strokes carry their own modifiers, which may differ from this by the
    /// time they are handled.
    /// </summary>
    private bool HasShift => World.Input.IsHeld(Key.LeftShift) || World.Input.IsHeld(Key.RightShift);

    protected internal override void OnFrame()
    {
        if (!IsFocused)
            return;
        TakeTyping();
        if (!IsFocused)
            return; // Enter or Escape has ended the text.
        RepeatHeldKeys();
        if (Label.IsAlive() && Label.Width != shownWidth)
            ShowText();
        Blink();
    }

    /// <summary>Inserts the frame's letters and obeys its keys, in their order.</summary>
    private void TakeTyping()
    {
        string typed = World.Input.Typed;
        int taken = 0;
        foreach (KeyEvent stroke in World.Input.KeyEvents)
        {
            if (!stroke.IsDown)
                continue;
            // TypedBefore counts the frame's letters that came before the stroke. For "ab" with
            // Backspace in between it is 1: "a" is inserted and removed, and "b" follows after the
            // loop.
            Insert(typed[taken..stroke.TypedBefore]);
            taken = stroke.TypedBefore;
            Obey(stroke);
            // Letters typed after the stroke that ended the text are dropped.
            if (!IsFocused)
                return;
        }
        Insert(typed[taken..]);
    }

    private void Obey(KeyEvent stroke)
    {
        // The stroke itself acts at once, so a held key has to wait the longer delay before it
        // repeats.
        nextRepeat = World.Clock.RealTime + RepeatDelay;
        if (stroke.Key == Key.Enter)
            Submit();
        else if (stroke.Key == Key.Escape)
            Cancel();
        else if ((stroke.Modifiers & AltGr) == KeyModifiers.Control && stroke.Letter is >= Key.A and <= Key.Z)
            EditWithControl(stroke.Letter);
        else
            Strike(stroke.Key, stroke.Modifiers.HasFlag(KeyModifiers.Shift));
    }

    private void RepeatHeldKeys()
    {
        if (World.Clock.RealTime < nextRepeat || !Array.Exists(RepeatingKeys, World.Input.IsHeld))
            return;
        // Counted from now and not from the missed time, so a slow frame causes one repeat instead
        // of a burst.
        nextRepeat = World.Clock.RealTime + RepeatTime;
        foreach (Key key in RepeatingKeys)
        {
            if (World.Input.IsHeld(key))
                Strike(key, HasShift);
        }
    }

    protected override void OnPress(bool isPressed)
    {
        base.OnPress(isPressed);
        if (!isPressed)
            return;
        // Uses the modifiers stored with the click, since Shift may have changed later in the same
        // frame.
        KeyEvent? click = World.Input.KeyEvents.LastOrDefault(static each => each is { Key: Key.Mouse0, IsDown: true });
        bool hasShift = click?.Modifiers.HasFlag(KeyModifiers.Shift) ?? HasShift;
        MoveCaret(TouchedLetter(), selects: hasShift && IsFocused);
    }

    /// <summary>Without the focus, a drag over the field scrolls the list that contains it.</summary>
    bool IDragTaker.TakesDrag(UiPointer drag) => IsFocused;

    private void OnDrag(Vector2 way)
    {
        // The anchor stays where the press put it, so the selection grows from there to the
        // finger.
        if (IsFocused)
            MoveCaret(TouchedLetter(), selects: true);
    }

    private void OnDoubleClick() => SelectAll();

    private void SelectAll()
    {
        anchor = 0;
        caret = text.Length;
        ShowText();
    }

    private void EditWithControl(Key letter)
    {
        switch (letter)
        {
            case Key.A:
                SelectAll();
                break;
            // Without a selection, or in a password field, no case matches and the clipboard keeps
            // its content.
            case Key.C or Key.X when caret != anchor && !IsPassword:
                World.Input.Clipboard.Text = text[SelectionStart..SelectionEnd];
                if (letter == Key.X)
                    Remove(SelectionStart, SelectionEnd);
                break;
            case Key.V:
                // Pasted text passes the same checks as typed text. Without validation, "a", a
                // line break and "b" become "ab", because control characters are refused.
                Insert(World.Input.Clipboard.Text);
                break;
        }
    }

    private void Cancel()
    {
        // Must come before the focus is given up: OnSelect overwrites textBefore with the current
        // text.
        SetText(textBefore, textBefore.Length);
        World.Ui.Select(null);
    }

    private void Insert(string typed)
    {
        // TakeTyping often passes an empty string. Going on with it would delete the selection.
        if (typed.Length == 0)
            return;
        string after = text[SelectionEnd..];
        var before = new StringBuilder(text, 0, SelectionStart, text.Length + typed.Length);
        // A point inside the selection doesn't count, as the selection is being replaced.
        bool hasPoint = text.AsSpan(0, SelectionStart).Contains('.') || after.Contains('.');
        foreach (Rune letter in typed.EnumerateRunes())
        {
            // With a limit of 5 and the "b" of "abc" selected, "a" and "c" leave room for 3, so
            // typing "wxyz" gives "awxyc". A surrogate pair needs 2 and is taken whole or not at
            // all.
            int room = CharacterLimit > 0 ? CharacterLimit - before.Length - after.Length : int.MaxValue;
            if (letter.Utf16SequenceLength > room || !Allows(letter, isFirst: before.Length == 0, hasPoint))
                continue;
            before.Append(letter);
            hasPoint |= letter.Value == '.';
        }
        SetText($"{before}{after}", before.Length);
    }

    private void Strike(Key key, bool selects)
    {
        bool hasSelection = caret != anchor;
        switch (key)
        {
            case Key.Left:
                // Without Shift, an arrow key only ends a selection, at the side it points to:
                // from 2 to 5 selected, Left goes to 2 and Right to 5.
                MoveCaret(hasSelection && !selects ? SelectionStart : Step(caret, -1), selects);
                break;
            case Key.Right:
                MoveCaret(hasSelection && !selects ? SelectionEnd : Step(caret, 1), selects);
                break;
            case Key.Home:
                MoveCaret(0, selects);
                break;
            case Key.End:
                MoveCaret(text.Length, selects);
                break;
            case Key.Backspace:
                // At the start of the text Step returns 0, so the removed range is empty and
                // Changed isn't called.
                Remove(hasSelection ? SelectionStart : Step(caret, -1), SelectionEnd);
                break;
            case Key.Delete:
                Remove(SelectionStart, hasSelection ? SelectionEnd : Step(caret, 1));
                break;
        }
    }

    private void Remove(int start, int end) => SetText(text.Remove(start, end - start), start);

    private void MoveCaret(int place, bool selects)
    {
        caret = System.Math.Clamp(place, 0, text.Length);
        // Moving the anchor along ends the selection.
        if (!selects)
            anchor = caret;
        blinkTime = World.Clock.RealTime;
        ShowText();
    }

    /// <summary>The next index that doesn't split a surrogate pair.</summary>
    private int Step(int from, int way)
    {
        // With a surrogate pair at 1 and 2, a step right from 1 first lands on 2 and goes on to 3;
        // a step left from 3 goes on to 1. The way must be 1 or -1.
        int to = System.Math.Clamp(from + way, 0, text.Length);
        return to > 0 && to < text.Length && char.IsLowSurrogate(text[to]) ? to + way : to;
    }

    /// <summary>The index between two characters that is nearest to the finger.</summary>
    private int TouchedLetter()
    {
        if (!Label.IsAlive() || World.Ui.CurrentCamera?.Camera is not { } camera || text.Length == 0)
            return 0;
        if (TouchArea.MeetPlane(camera.ScreenRay(World.Ui.TouchPosition), Label.Transform) is not { } point)
            return caret;
        // CharacterAt counts within the visible part, so firstShown turns its result into an index
        // of the whole text.
        int letter = firstShown + Label.CharacterAt(Label.Transform.TransformPoint(point));
        int next = Step(letter, 1);
        // For a letter from 10 to 20 the middle is 15: a touch at 17 puts the caret behind it, one
        // at 13 before it.
        float middle = (Label.PlaceOf(letter - firstShown).x + Label.PlaceOf(next - firstShown).x) / 2f;
        return point.x > middle ? next : letter;
    }

    private void MakeCaret()
    {
        if (!Label.IsAlive() || caretBox != null)
            return;
        selectionBox = MakeBox("Selection", 0); // Drawn over the letters: behind them it might be behind the field, too.
        caretBox = MakeBox("Caret", 1);
    }

    private Box MakeBox(string name, int depth)
    {
        // A copy of a focused field already contains the boxes.
        SceneObject item = Label!.SceneObject.FindChild(name) ?? World.Ui.AddChild(Label.SceneObject, name);
        Box box = item.GetOrAddComponent<Box>();
        box.Pivot = Pivot.TopLeft;
        box.Depth = Label.Depth + depth;
        box.Color = Color.Clear;
        return box;
    }

    /// <summary>Shows the part of the text around the caret, or the placeholder.</summary>
    private void ShowText()
    {
        if (!Label.IsAlive())
            return;
        // The label must show the string letter for letter on one line, or its places wouldn't
        // match the caret's indices.
        Label.HasMarks = false;
        Label.HasSymbols = false;
        Label.MaxLines = 1;
        Label.Overflow = TextOverflow.ClampContent;
        bool isEmpty = text.Length == 0;
        Label.Tint = isEmpty ? PlaceholderColor : Color.White;
        // One mark for each UTF-16 unit keeps the indices equal to those of the text.
        string shown = IsPassword ? new(PasswordMark, text.Length) : text;
        FindFirstShown(shown);
        Label.Text = shown.Substring(firstShown, System.Math.Min(shown.Length - firstShown, MostLettersShown));
        if (isEmpty && !IsFocused)
            Label.Key = Placeholder;
        // Comes after the label has its new text, because the boxes are placed by the label's
        // letters.
        ShowCaret(shown);
    }

    private void FindFirstShown(string shown)
    {
        shownWidth = Label!.Width;
        float room = shownWidth - 2f;
        if (!IsFocused)
        {
            firstShown = 0;
            return;
        }
        // Scrolls only as far as the caret needs. With letters 10 wide, room for 50 and the caret
        // at 12, the first letter may be 7 to 12: 0 becomes 7, and 9 stays.
        firstShown = System.Math.Clamp(firstShown, FirstWithin(room, caret), caret);
        // After a deletion, shows earlier characters again if there is room for them.
        firstShown = System.Math.Min(firstShown, FirstWithin(room, shown.Length));

        // Walks left from the end while the letters still fit, and returns the first index of that
        // stretch, or the end itself if not even one letter fits.
        int FirstWithin(float room, int end)
        {
            int first = end;
            while (first > 0)
            {
                int next = Step(first, -1);
                room -= Label!.Measure(shown.AsSpan(next, first - next));
                if (room < 0f)
                    break;
                first = next;
            }
            return first;
        }
    }

    private void ShowCaret(string shown)
    {
        if (caretBox == null || selectionBox == null)
            return;
        float height = Label!.FontSize * 1.2f;
        Vector2 place = Label.PlaceOf(caret - firstShown);
        Put(caretBox, place, 2f, height);
        caretBox.Color = IsFocused ? CaretColor : Color.Clear;

        // Cuts off what is scrolled out at the left. The length below can't be negative, since
        // FindFirstShown keeps firstShown at or before the caret.
        int start = System.Math.Max(SelectionStart, firstShown);
        Vector2 from = Label.PlaceOf(start - firstShown);
        float width = Label.Measure(shown.AsSpan(start, System.Math.Min(SelectionEnd - start, MostLettersShown)));
        Put(selectionBox, from, MathF.Min(width, Label.Area.XMax - from.x), height);
        selectionBox.Color = IsFocused && width > 0f ? SelectionColor : Color.Clear;
    }

    private static void Put(Box box, Vector2 upperLeft, float width, float height)
    {
        box.Transform.LocalPosition = new(upperLeft.x, upperLeft.y + height * 0.08f, 0f);
        box.SetSize(Mathf.RoundToInt(width), Mathf.RoundToInt(height));
    }

    private void Blink()
    {
        if (caretBox == null)
            return;
        // After 0.7 seconds the quotient 1.4 is cut to 1, which is odd, so the caret is off; after
        // 1.1 seconds it is 2 and on again.
        bool isOn = (int)((World.Clock.RealTime - blinkTime) / BlinkTime) % 2 == 0;
        Color color = isOn ? CaretColor : CaretColor.WithAlpha(0f);
        if (!caretBox.Color.Equals(color))
            caretBox.Color = color;
    }
}
