using Engine;

public partial class AttackStateAI
{
    /// <summary>While the attacker drifts to its target.</summary>
    [Data]
    public class FollowInfo
    {
        public int startFrame;

        /// <summary>No later than the start for no end.</summary>
        public int endFrame;

        public bool IsFrameMatched(int frame) => frame >= startFrame && (frame < endFrame || endFrame <= startFrame);
    }

    /// <summary>An effect that warns of the attack.</summary>
    [Data]
    public class SignInfo
    {
        public enum TargetMode
        {
            Self,
            AttackTarget,
        }

        private AttackStateAI? owner;

        /// <summary>The effect of this attack; null before it begins and after it was ended.</summary>
        private FXInfo? fxInfo;

        public BaseFX baseFX = new();
        public int startFrame;

        /// <summary>No later than the start for as long as the state lasts.</summary>
        public int endFrame;

        /// <summary>From then on it stays where it is.</summary>
        public int followEndFrame;
        public TargetMode targetMode;
        public bool keepFXOnEnd;

        public void Setup(AttackStateAI attack) => owner = attack;

        public void DoUpdate()
        {
            if (owner!.IsFrameJustMatched(startFrame))
                Play();
            if (fxInfo != null && followEndFrame > startFrame && owner.IsFrameJustMatched(followEndFrame))
                fxInfo.posMode = fxInfo.rotMode = FXInfo.FollowMode.None;
            if (endFrame > startFrame && owner.IsFrameJustMatched(endFrame))
                Destroy();
        }

        public FightableCharacter? GetTarget() =>
            targetMode == TargetMode.AttackTarget ? owner!.GetAttackTarget() : owner!.fightableCharacter;

        public void Play()
        {
            if (GetTarget() is not { } target)
                return;
            FXInfo played = fxInfo = baseFX.ExportFXInfo(target.SceneObject);
            FXManager.Instance.Play(
                played,
                instance =>
                {
                    if (fxInfo == played)
                        baseFX.fxInstance = instance;
                    else if (!keepFXOnEnd)
                        FXManager.Instance.Stop(instance);
                }
            );
        }

        public void Destroy()
        {
            if (!keepFXOnEnd)
                FXManager.Instance.Stop(baseFX.fxInstance);
            baseFX.fxInstance = null;
            fxInfo = null;
        }
    }
}
