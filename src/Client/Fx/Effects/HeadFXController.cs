using Engine;

/// <summary>Shows effects in a row above a character's head, facing the camera, the oldest on the left.</summary>
public class HeadFXController : Component, ISpawnListener
{
    /// <summary>A position in the row, which is reused after its effect has stopped.</summary>
    public class Slot : IComparable<Slot>
    {
        private readonly SceneObject slotGo = new("Slot");
        private readonly BaseFX fx = new();

        public Slot(Transform row)
        {
            slotGo.Transform.AttachToParent(row);
            slotGo.StayWithPooled();
        }

        /// <summary>The sequence number of the effect, which determines its place in the row.</summary>
        public int slotIndex { get; set; }

        public bool isPlaying => fx.isPlaying;
        public string fxName => fx.stateFXName;
        public Transform? tr => slotGo.OrNone()?.Transform;

        public void Play(string fxName)
        {
            fx.stateFXName = fxName;
            fx.Play(slotGo);
        }

        /// <summary>Hides the effect for a while without ending it.</summary>
        public void Show(bool isShown) => fx.fxInstance?.Transform.LocalScale = isShown ? fx.scale : Vector3.Zero;

        public void Stop()
        {
            FXManager.Instance.Stop(fx.fxInstance);
            fx.Reset();
        }

        public int CompareTo(Slot? other) => slotIndex.CompareTo(other?.slotIndex);
    }

    private static readonly List<Slot> playingSlots = World.ListUntilChange<Slot>();

    private readonly List<Slot> slots = [];
    private int nextSlotIndex;
    private Transform root = null!;
    private float fxSpace;

    public void Play(string fxName)
    {
        NextSlot().Play(fxName);
        UpdateSlotsPosition();
    }

    /// <summary>Stops one effect of that name.</summary>
    public void Stop(string fxName)
    {
        if (slots.Find(slot => slot.isPlaying && slot.fxName == fxName) is not { } playing)
            return;
        playing.Stop();
        UpdateSlotsPosition();
    }

    public Slot NextSlot()
    {
        EnsureCreated();
        Slot? slot = slots.Find(static slot => !slot.isPlaying);
        if (slot == null)
            slots.Add(slot = new(root));
        slot.slotIndex = nextSlotIndex++;
        return slot;
    }

    public void UpdateSlotsPosition()
    {
        playingSlots.AddRange(slots.Where(static slot => slot.isPlaying));
        playingSlots.Sort();
        float end = (playingSlots.Count - 1) * 0.5f;
        for (int i = 0; i < playingSlots.Count; i++)
            playingSlots[i].tr?.LocalPosition = new((end - i) * fxSpace, 0f, 0f);
        playingSlots.Clear();
    }

    public void OnSpawned(SpawnPool pool) { }

    public void OnDespawned(SpawnPool? pool) => slots.ForEach(static slot => slot.Stop());

    protected override void OnCreated()
    {
        GameGlobalSettings.HeadFXArgs options = GameGlobalSettings.Instance?.characterOptions.headFXArgs ?? new();
        root = Bodies.GetFloatingPivot(Transform, "HeadFXPivot", options.heightOffset);
        fxSpace = options.fxSpace;
    }

    protected override void OnFrame()
    {
        if (!root.IsAlive() || GameMainCamera.Instance.camera is not { } camera)
            return;
        root.Rotation = Quaternion.LookRotation(camera.Transform.Position - root.Position);
        foreach (Slot slot in slots)
            slot.Show(camera.Enabled); // The camera of a film may be close to them.
    }
}
