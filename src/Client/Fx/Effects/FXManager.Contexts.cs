using Engine;
using Korvane;

public partial class FXManager
{
    /// <summary>
    /// A playing effect that follows an object. When that returns to its pool, the effect stays and plays to its end.
    /// </summary>
    public class FXPlayContext : IPooledObject
    {
        private int instanceLife;
        private int rootLife;

        public SceneObject? instance;
        public FXInfo? info;
        public EffectSequencer? seq;

        /// <summary>Stops the effect when the owner itself is removed.</summary>
        internal ResourceOwner? Owner { get; private set; }

        public bool IsValid() => instance.IsAlive() && instance.Life == instanceLife;

        public void OnEnterPool()
        {
            instance = null;
            info = null;
            seq = null;
            Owner = null;
        }

        internal void Begin(SceneObject effect, FXInfo info, EffectSequencer? sequencer, ResourceOwner? owner)
        {
            instance = effect;
            instanceLife = effect.Life;
            this.info = info;
            rootLife = info.root!.SceneObject.Life;
            seq = sequencer;
            Owner = owner;
        }

        internal void Update()
        {
            if (info!.root.IsAlive() && info.root.SceneObject.Life != rootLife)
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
