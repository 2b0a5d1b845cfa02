using Engine;

/// <summary>Puts a flag at each target position of a formation, replacing the flags of the last one.</summary>
public class FormationFlags : Component
{
    private readonly List<SceneObject> flags = [];

    public SceneObject? flag;

    protected override void OnFrame()
    {
        Transform[] places =
        [
            .. World.FindAll<Transform>().Where(static item => item.SceneObject.Name == AIFormationMoving.TargetName),
        ];
        if (places.Length == 0)
            return;
        flags.ForEach(static planted => planted.Destroy());
        flags.Clear();
        foreach (Transform place in places)
        {
            flags.Add(flag!.Copy(place.Position, Quaternion.Identity));
            place.SceneObject.Destroy();
        }
    }
}
