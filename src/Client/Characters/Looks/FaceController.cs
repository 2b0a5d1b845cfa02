using Engine;

/// <summary>
/// Animates a face: eyes and mouth each show a sequence of pictures from a sheet. The simulation doesn't depend on it.
/// </summary>
public class FaceController : Component, ISpawnListener
{
    private const string TEX = "_MainTex";

    private readonly Track eyes = new();
    private readonly Track mouths = new();
    private AnimData? curAnim;
    private bool playDefaultOnEnd;

    /// <summary>The objects that show the two sheets. One of them may be left out.</summary>
    public SceneObject? eye;
    public SceneObject? mouth;

    /// <summary>Columns and rows of the sheets.</summary>
    public Vector2 gridEye = Vector2.One;
    public Vector2 gridMouth = Vector2.One;

    /// <summary>Pictures a second.</summary>
    public float fps = 10f;

    /// <summary>The animation that plays unless another is requested.</summary>
    public int defaultAnimIndex;
    public AnimData[] animations = [];

    /// <summary>Pictures count from 1, by rows from the top left. 0 leaves the one before.</summary>
    [Data]
    public class AnimData
    {
        /// <summary>Plays once and stays on the last pictures.</summary>
        public bool once;

        /// <summary>The index to play it by. If no animation has an index, its place in the list counts.</summary>
        public int customIndex = -1;
        public int[] eyeFrames = [];
        public int[] mouthFrames = [];
    }

    /// <summary>One sheet and the sequence of pictures that it shows.</summary>
    private sealed class Track
    {
        private Material? material;
        private Vector2 grid;
        private int[] frames = [];
        private float timer;

        public float Interval { get; set; }

        public int Place { get; private set; }

        public void Setup(SceneObject? shown, Vector2 sheet, float interval)
        {
            material = shown.OrNone()?.GetComponent<Renderer>()?.Material;
            grid = sheet;
            timer = Interval = interval;
            ShowCell(Vector2.Zero);
        }

        public void Begin(int[] pictures)
        {
            frames = pictures;
            Place = 0;
            Show();
        }

        /// <summary>True when the next picture is due.</summary>
        public bool Wait(float delta)
        {
            timer -= delta;
            if (timer > 0f)
                return false;
            timer = Math.Max(0f, timer + Interval);
            return true;
        }

        public void GoNext(bool once)
        {
            if (Place + 1 < frames.Length)
                Place++;
            else if (!once)
                Place = 0;
            Show();
        }

        private void Show()
        {
            int picture = Place < frames.Length ? frames[Place] - 1 : -1;
            if (picture < 0)
                return;
            (int row, int column) = Math.DivRem(picture, (int)grid.x);
            ShowCell(new(column / grid.x, (grid.y - 1f - row) / grid.y));
        }

        private void ShowCell(Vector2 place) => material?.SetTextureArea(TEX, new(1f / grid.x, 1f / grid.y), place);
    }

    public void Play() => Play(defaultAnimIndex, playDefaultOnAnimEnd: false);

    /// <summary>An animation that isn't there is logged, and the face stays as it is.</summary>
    public void Play(int animIndex, bool playDefaultOnAnimEnd)
    {
        playDefaultOnEnd = playDefaultOnAnimEnd && animIndex != defaultAnimIndex;
        curAnim = GetAnim(animIndex);
        if (curAnim == null)
            return;
        eyes.Begin(curAnim.eyeFrames);
        mouths.Begin(curAnim.mouthFrames);
    }

    public AnimData? GetAnim(int animIndex)
    {
        AnimData? found =
            animIndex < 0
                ? null
                : Array.Find(animations, anim => anim.customIndex == animIndex)
                    ?? animations.ElementAtOrDefault(animIndex);
        if (found == null)
            Log.Warning($"Can not get face anim by animIndex:{animIndex}");
        return found;
    }

    /// <summary>Stops the animation; the face stays as it is.</summary>
    public void Stop() => curAnim = null;

    /// <summary>Lets the mouth move faster or slower, for speech. Only a speed above 0 counts.</summary>
    public void SetMouthAnimSpeed(float speed)
    {
        if (speed > 0f)
            mouths.Interval = 1f / (fps * speed);
    }

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>The next life begins with the usual face, whatever scripts have made of it.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool)
    {
        if (pool != null)
            ReturnToUsualLook();
    }

    protected override void OnCreated()
    {
        if (!eye.IsAlive() && !mouth.IsAlive())
            Log.Warning($"There must be either a eye or a mouth for face controller of {SceneObject.Name}.");
        ReturnToUsualLook();
    }

    protected override void OnPhysicsStep()
    {
        if (RoomStatic.status.isWinCameraCompleted)
            return; // The winner is shown, and holds still.
        Advance(eyes);
        Advance(mouths);
    }

    private void ReturnToUsualLook()
    {
        eyes.Setup(eye, gridEye, 1f / fps);
        mouths.Setup(mouth, gridMouth, 1f / fps);
        Play();
    }

    /// <summary>The longer of the two lists says when an animation has ended.</summary>
    private void Advance(Track track)
    {
        if (!track.Wait(Clock.FixedDelta) || curAnim == null)
            return;
        track.GoNext(curAnim.once);
        int last = Math.Max(curAnim.eyeFrames.Length, curAnim.mouthFrames.Length) - 1;
        if (track.Place >= last && playDefaultOnEnd)
            Play();
    }
}
