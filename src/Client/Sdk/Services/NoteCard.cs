using Engine;
using KvPackSystem;

/// <summary>Shows a note for some seconds, or until a click.</summary>
public class NoteCard : Component
{
    private float end = float.PositiveInfinity;

    public Label? title;
    public Label? message;

    /// <summary>Shows the game's own picture unless the note has one.</summary>
    public Sprite? icon;

    /// <summary>How many things wait for the player; hidden for a note without a number.</summary>
    public Label? badge;
    public float seconds = 5f;

    public void Show(GameNotification note)
    {
        title!.Text = note.Title;
        message!.Text = note.Body;
        if (note.LargeIcon != "")
            icon!.SpriteName = note.LargeIcon;
        badge!.Text = $"{note.BadgeNumber}";
        badge.SceneObject.SetActive(note.BadgeNumber != null);
        end = World.Clock.RealTime + seconds;
    }

    protected override void OnFrame()
    {
        if (World.Clock.RealTime > end)
            Close();
    }

    /// <summary>Closes the card after the player has read it.</summary>
    public void Close() => ResourceManager.Instance.Unload(SceneObject, force: true);
}
