using Engine;

public abstract partial class BaseState
{
    /// <summary>Values that a change of state passes to the new state. Only those that were set count.</summary>
    public class InitParam
    {
        [Flags]
        public enum Type
        {
            NONE = 0,
            BOOL = 1,
            INT = 2,
            STR = 4,
            FLOAT = 8,
            VECTOR3 = 16,
        }

        public Type type { get; private set; }

        public bool boolParam
        {
            get;
            set => field = Mark(Type.BOOL, value);
        }

        public int intParam
        {
            get;
            set => field = Mark(Type.INT, value);
        }

        public string strParam
        {
            get;
            set => field = Mark(Type.STR, value);
        } = "";

        public float floatParam
        {
            get;
            set => field = Mark(Type.FLOAT, value);
        }

        public Vector3 vec3Param
        {
            get;
            set => field = Mark(Type.VECTOR3, value);
        }

        /// <summary>True when a value of any of these types was set.</summary>
        public bool HasFlag(Type t) => (type & t) != 0;

        /// <summary>The values stay, but none counts as set.</summary>
        public void ClearFlags() => type = Type.NONE;

        public void CopyFrom(InitParam? other)
        {
            if (other != null)
            {
                boolParam = other.boolParam;
                intParam = other.intParam;
                strParam = other.strParam;
                floatParam = other.floatParam;
                vec3Param = other.vec3Param;
            }
            type = other?.type ?? Type.NONE;
        }

        private T Mark<T>(Type flag, T value)
        {
            type |= flag;
            return value;
        }
    }
}
