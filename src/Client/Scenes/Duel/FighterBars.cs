/*
 * Each frame copies a fighter's HP and SP shares into two optional bars; a maxSP of 0 gives an
 * empty bar.
 */
using Engine;

/// <summary>Shows how a fighter is.</summary>
public class FighterBars : Component
{
    public FightableCharacter? fighter;
    public ProgressBar? hp;
    public ProgressBar? sp;

    protected override void OnFrame()
    {
        hp?.Value = fighter!.GetHpRatio();
        sp?.Value = fighter!.maxSP > 0 ? (float)fighter.curSP / fighter.maxSP : 0f;
    }
}
