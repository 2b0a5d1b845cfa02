using Engine;

// The channels of a step, as panels define them. An axis with an empty text keeps its value.
public partial class UITweenerEx
{
    /// <summary>Moves the object. A relative movement ends at the position that the panel gives it.</summary>
    [Data]
    public class Position
    {
        public bool enable;
        public bool relative;
        public string x = "";
        public string y = "";
        public float duration;
        public float delay;
    }

    /// <summary>Turns the object by angles in degrees.</summary>
    [Data]
    public class Rotation
    {
        public bool enable;
        public bool relative;
        public string x = "";
        public string y = "";
        public string z = "";
        public float duration;
        public float delay;
    }

    /// <summary>Scales the object.</summary>
    [Data]
    public class Scale
    {
        public bool enable;
        public bool relative;
        public string x = "";
        public string y = "";
        public float duration;
        public float delay;
    }

    /// <summary>Fades the object.</summary>
    [Data]
    public class Alpha
    {
        public bool enable;
        public float from;
        public float to;
        public float duration;
        public float delay;
    }

    /// <summary>Changes the width or height of the object's widget.</summary>
    [Data]
    public class WidgetSize
    {
        public bool enable;
        public string w = "";
        public string h = "";
        public float duration;
        public float delay;
    }

    /// <summary>Hides an object; its own one if the target is null.</summary>
    [Data]
    public class CloseAction
    {
        public bool enable;
        public SceneObject? target;
        public float delay;
    }

    /// <summary>Sends an event without arguments.</summary>
    [Data]
    public class EventAction
    {
        public bool enable;
        public string eventName = "";
        public float delay;
    }
}
