using Engine;

public partial class ShaderController
{
    /// <summary>A global shader colour that fades to its goal; see <see cref="ColorUpdate"/>.</summary>
    public class GlobalColorSetting : Easing<Color>
    {
        public GlobalColorSetting(
            Color destCol,
            Color destColPre,
            Color srcCol,
            Color curCol,
            float startTime,
            float curTime,
            string shaderValueName
        )
            : base(destCol, Color.Lerp)
        {
            (lastGoal, source, current) = (destColPre, srcCol, curCol);
            (this.startTime, this.curTime) = (startTime, curTime);
            this.shaderValueName = shaderValueName;
        }

        public string shaderValueName;

        public ref Color destCol => ref goal;

        /// <summary>The goal for which the fade began.</summary>
        public ref Color destColPre => ref lastGoal;
        public ref Color srcCol => ref source;
        public ref Color curCol => ref current;
    }
}
