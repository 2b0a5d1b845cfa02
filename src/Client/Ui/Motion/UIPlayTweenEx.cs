using Engine;

/// <summary>Plays the tweens of its object from the beginning, at one event of the object's life.</summary>
public class UIPlayTweenEx : Component
{
    private Tweener[] tweenerList = [];

    public Conditon startCondition = Conditon.OnEnable;
    public Direction direction = Direction.Forward;

    public enum Conditon
    {
        None,
        OnEnable,
        OnDisable,
        OnStart,
        OnDestroy,
    }

    public enum Direction
    {
        Forward,
        Reverse,
    }

    /// <summary>Plays the tweens if this is the event that they wait for.</summary>
    public void Check(Conditon con)
    {
        if (con != startCondition)
            return;
        foreach (Tweener tween in tweenerList.Where(static tween => tween.IsAlive()))
        {
            tween.Play(direction == Direction.Forward ? TweenDirection.Forward : TweenDirection.Reverse);
            tween.ResetToBeginning(); // Which end that is depends on the direction.
        }
    }

    protected override void OnCreated() => tweenerList = SceneObject.GetComponents<Tweener>();

    protected override void OnEnabled() => Check(Conditon.OnEnable);

    protected override void OnStart() => Check(Conditon.OnStart);

    protected override void OnDisabled() => Check(Conditon.OnDisable);

    protected override void OnDestroyed() => Check(Conditon.OnDestroy);
}
