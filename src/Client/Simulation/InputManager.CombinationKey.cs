using Engine;

public partial class InputManager
{
    /// <summary>A combination of two keys, for tools. Query it once per frame.</summary>
    public class CombinationKey(Key p, Key a)
    {
        private bool bPrimary;

        public CombinationKey()
            : this(Key.LeftControl, Key.E) { }

        public Key PrimaryKey { private get; set; } = p;
        public Key AttachKey { private get; set; } = a;

        /// <summary>Whether the second key was pressed in this frame while the first was held.</summary>
        public bool ClickKey() => IsPrimaryHeld() && World.Current.Input.IsPressed(AttachKey);

        /// <summary>Whether both keys of the combination are held.</summary>
        public bool PressKey() => IsPrimaryHeld() && World.Current.Input.IsHeld(AttachKey);

        private bool IsPrimaryHeld()
        {
            Engine.Input input = World.Current.Input;
            bPrimary = (bPrimary || input.IsPressed(PrimaryKey)) && !input.IsReleased(PrimaryKey);
            return bPrimary;
        }
    }
}
