namespace StatusEffectNameSpace;

/// <summary>Numbers for the impact of hits, without effect.</summary>
public static class GlobalVariables
{
    public static int attackPauseAnimFrame = 1;
    public static int gotHitPauseAnimFrame = 2;
    public static float slowAnimSpeed = 1f;
    public static float slowAnimTime;
}
