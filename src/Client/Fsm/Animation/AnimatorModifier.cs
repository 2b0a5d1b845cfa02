using Engine;

/// <summary>Sets the pace of an animator.</summary>
public class AnimatorModifier : Component
{
    public float speed = 1f;

    protected override void OnCreated()
    {
        if (GetComponent<Animator>() is { } animator)
            animator.Speed = speed;
    }
}
