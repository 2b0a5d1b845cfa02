using Engine;
using Korvane;

public partial class FXManager
{
    /// <summary>
    /// A playing effect that follows an object. When that returns to its pool, the effect stays and plays to its end.
    /// </summary>
    public class FXPlayContext : IPooledObject
    {
        private Remembered<SceneObject> shown;
        private Remembered<Transform> root;

        public FXInfo? info;
        public EffectSequencer? seq;

        /// <summary>Null once the effect has ended.</summary>
        public SceneObject? instance
        {
            get => shown.OrNone();
            set => shown = value;
        }

        /// <summary>Stops the effect when the owner itself is removed.</summary>
        internal ResourceOwner? Owner { get; private set; }

        public bool IsValid() => instance != null;

        public void OnEnterPool()
        {
            instance = null;
            root = null;
            info = null;
            seq = null;
            Owner = null;
        }

        internal void Begin(SceneObject effect, FXInfo info, EffectSequencer? sequencer, ResourceOwner? owner)
        {
            instance = effect;
            this.info = info;
            root = info.root;
            seq = sequencer;
            Owner = owner;
        }

        internal void Update()
        {
            if (info!.root.IsAlive() && root.OrNone() == null)
                LeaveBehind();
            if (info.root.IsAlive())
                info.Update(instance!.Transform);
            seq.OrNone()?.DoUpdate(info.root.OrNone());
        }

        private void LeaveBehind()
        {
            info!.root = null;
            Owner.OrNone()?.RemoveFX(instance!);
            Owner = null;
        }
    }
}
