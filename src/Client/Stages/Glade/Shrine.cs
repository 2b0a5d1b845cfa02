using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>
/// Offers random status effects in the effect zone on its object. They are drawn when the first player comes near: at
/// the start of a fight they would always be the same.
/// </summary>
public class Shrine : Component, ISimulatedPart
{
    private const int Offered = 3;

    private StageRandomEffectObject zone = null!;
    private bool isOpen;

    /// <summary>Templates of the status effects that may be offered.</summary>
    public SceneObject[] gifts = [];

    void ISimulatedPart.OnFixedUpdate()
    {
        if (!isOpen && RoomStatic.GetRealPlayers().Exists(IsNear))
            Open();
    }

    protected override void OnCreated() => zone = GetComponent<StageRandomEffectObject>()!;

    protected override void OnEnabled() => BaseRoom.current?.Parts.Add(this);

    protected override void OnDisabled() => BaseRoom.current?.Parts.Remove(this);

    private bool IsNear(Player player) =>
        Vector3.Distance(player.transform3D.position.ToVector3(), SimulatedPlace.Of(Transform).Position)
        <= zone.detectionRadius;

    private void Open()
    {
        isOpen = true;
        List<SceneObject> left = [.. gifts];
        while (left.Count > Offered)
            left.RemoveAt(SimulationRandom.Range(0, left.Count));
        List<SceneObject> effects = [];
        StatusEffects.Instance.InstantiateEffectPrefab([.. left], Transform, effects);
        zone.Init(
            null,
            RandomEventType.Effect,
            effects.ConvertAll(static effect => effect.GetComponent<StatusEffectEx>()!)
        );
    }
}
