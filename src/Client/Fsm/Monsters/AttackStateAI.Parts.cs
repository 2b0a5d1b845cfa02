using Engine;

public partial class AttackStateAI
{
    /// <summary>The frames in which the attacker drifts to its target.</summary>
    [Data]
    public class FollowInfo
    {
        public int startFrame;

        /// <summary>A frame no later than the start lets it drift on without end.</summary>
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

        /// <summary>Grows with each end, so that an effect that arrives later is known.</summary>
        private int turn;

        public BaseFX baseFX = new();
        public int startFrame;

        /// <summary>No later than the start for as long as the state lasts.</summary>
        public int endFrame;

        /// <summary>The frame from which on the sign stays where it is.</summary>
        public int followEndFrame;
        public TargetMode targetMode;
        public bool keepFXOnEnd;

        public void Setup(AttackStateAI attack) => owner = attack;

        public void DoUpdate()
        {
            if (owner!.IsFrameJustMatched(startFrame))
                Play();
            if (followEndFrame > startFrame && owner.IsFrameJustMatched(followEndFrame))
                StopFollowing();
            if (endFrame > startFrame && owner.IsFrameJustMatched(endFrame))
                Destroy();
        }

        public FightableCharacter? GetTarget() =>
            targetMode == TargetMode.AttackTarget ? owner!.GetAttackTarget() : owner!.fightableCharacter;

        public void Play()
        {
            if (GetTarget() is not { } target)
                return;
            int requested = ++turn;
            FXManager.Instance.Play(
                baseFX.ExportFXInfo(target.SceneObject),
                instance =>
                {
                    if (turn == requested)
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
            turn++;
        }

        private void StopFollowing()
        {
            if (FXManager.Instance.GetFxPlayFXInfo(baseFX.fxInstance) is { } info)
                info.posMode = info.rotMode = FXInfo.FollowMode.None;
        }
    }
}
