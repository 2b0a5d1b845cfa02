using Engine;

public partial class AttackStateAI
{
    /// <summary>The frames in which the attacker moves towards its target.</summary>
    [Data]
    public class FollowInfo
    {
        public int startFrame;

        /// <summary>If it isn't after the start, the attacker follows until the end of the state.</summary>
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

        /// <summary>
        /// Incremented by each start and end of the sign, so that an effect that loads too late is recognised.
        /// </summary>
        private int turn;

        public BaseFX baseFX = new();
        public int startFrame;

        /// <summary>If it isn't after the start, the sign lasts as long as the state.</summary>
        public int endFrame;

        /// <summary>From this frame on, the sign no longer follows its target.</summary>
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
