using Engine;

// What an object can do in a step, as it stands in panels. An axis without a text keeps its value.
public partial class UITweenerEx
{
    /// <summary>Moves it. What is relative travels by its offset and ends where the panel has put it.</summary>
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

    [Data]
    public class Alpha
    {
        public bool enable;
        public float from;
        public float to;
        public float duration;
        public float delay;
    }

    /// <summary>Gives its widget another width or height.</summary>
    [Data]
    public class WidgetSize
    {
        public bool enable;
        public string w = "";
        public string h = "";
        public float duration;
        public float delay;
    }

    /// <summary>Hides an object: its own one if it names none.</summary>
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
