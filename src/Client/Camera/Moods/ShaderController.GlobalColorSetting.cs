using Engine;

public partial class ShaderController
{
    /// <summary>
    /// A global shader colour that fades to its goal; see <see cref="ColorUpdate"/>. It changes in few steps, since all
    /// shaders get each new value.
    /// </summary>
    public class GlobalColorSetting(
        Color destCol,
        Color destColPre,
        Color srcCol,
        Color curCol,
        float startTime,
        float curTime,
        string shaderValueName
    )
    {
        private const int Steps = 40;

        /// <summary>The goal.</summary>
        public Color destCol = destCol;

        /// <summary>The goal for which the fade began.</summary>
        public Color destColPre = destColPre;

        /// <summary>The colour with which the fade began.</summary>
        public Color srcCol = srcCol;

        /// <summary>The colour of the last step.</summary>
        public Color curCol = curCol;

        public float startTime = startTime;

        /// <summary>The time from the start to the last step.</summary>
        public float curTime = curTime;

        public string shaderValueName = shaderValueName;

        /// <summary>Sets the goal, and starts again from the present colour if it is new.</summary>
        /// <returns>Whether the fade goes on.</returns>
        internal bool Follow(Color wanted, float now)
        {
            destCol = wanted;
            if (destCol != destColPre)
                (srcCol, destColPre, startTime, curTime) = (curCol, destCol, now, 0f);
            return srcCol != destCol;
        }

        /// <summary>Takes the next step; false if it isn't due.</summary>
        internal bool Step(float now, float duration)
        {
            float elapsed = now - startTime;
            if (elapsed >= duration)
            {
                (srcCol, curTime) = (destCol, 0f); // The last step is close enough to the goal.
                return false;
            }
            if (elapsed - curTime < duration / Steps)
                return false;
            curTime = elapsed;
            curCol = Color.Lerp(srcCol, destCol, elapsed / duration);
            return true;
        }

        /// <summary>Sets the colour without a fade.</summary>
        internal void Jump(Color color) => srcCol = destCol = destColPre = curCol = color;
    }
}
