/*
 * Each frame reads the movement wish, turns and moves the body, picks up action keys and then
 * chooses the clip to play. Act only notes the wanted action in a field; Show decides whether it
 * plays, ends or gives way to running. That order lets movement cancel an action pressed in the
 * same frame.
 */
using Engine;

/// <summary>Lets the player run about with a figure, outside any battle.</summary>
public class Stroller : Component
{
    private const float TurnPerSecond = 900f;
    private const float Fade = 0.12f;

    private readonly MoveWish wish = new();
    private CharacterController body = null!;
    private ClipPlayer clips = null!;
    private string? action;

    /// <summary>Units a second; the run's steps are made for 4.5.</summary>
    public float speed = 4.5f;

    /// <summary>What the figure does for the keys 1, 2, 3 and so on; the first also for space.</summary>
    public string[] actions = ["Attack1", "Attack2", "Cast", "Win"];

    protected override void OnStart()
    {
        body = SceneObject.GetOrAddComponent<CharacterController>();
        clips = GetComponent<ClipPlayer>()!;
    }

    protected override void OnFrame()
    {
        Vector2 way = wish.Read(World);
        Walk(new(way.x, 0f, way.y));
        Act();
        Show(way.Magnitude);
    }

    private void Walk(Vector3 way)
    {
        float seconds = World.Clock.Delta;
        // Without a wish there is no direction to look in, so the figure keeps its rotation.
        // Otherwise it turns by at most 900 degrees a second, which is 18 in a frame of 0.02
        // seconds.
        if (way.Magnitude > 0f)
        {
            Quaternion ahead = Quaternion.LookRotation(way);
            Transform.Rotation = Quaternion.RotateTowards(Transform.Rotation, ahead, TurnPerSecond * seconds);
        }
        body.SimpleMove(way * speed, seconds);
    }

    private void Act()
    {
        if (World.Input.IsPressed(Key.Space))
            action = actions[0];
        // Index 2 belongs to the key 3. With several keys pressed in one frame the highest index
        // wins, also over space.
        for (int i = 0; i < actions.Length; i++)
        {
            if (World.Input.IsPressed(Key.Digit1 + i))
                action = actions[i];
        }
    }

    private void Show(float pace)
    {
        if (pace > 0f)
        {
            action = null;
            Play("Run");
        }
        else if (action == null || clips.IsPlaying(action) && clips[action]!.Time >= clips[action]!.Clip!.Length - Fade)
        {
            // An action ends 0.12 seconds before its clip does, so that the fade to Idle overlaps
            // its tail: a clip of 1 second gives way at 0.88.
            action = null;
            Play("Idle");
        }
        else
        {
            Play(action);
        }
    }

    private void Play(string clip)
    {
        // Show asks for a clip every frame, and without this check each request would begin the
        // fade anew.
        if (!clips.IsPlaying(clip))
            clips.CrossFade(clip, Fade);
    }
}
