using Engine;
using Lua;

/// <summary>Calls a script table's functions for the events of an object, each by its event's name.</summary>
public class LuaObject : Component, ITriggerListener, ICollisionListener, IControllerListener, ISpawnListener
{
    [NotData]
    public TableHandle? lua { get; set; }

    /// <summary>Detaches the table after a last call; the object stays.</summary>
    public new void Destroy()
    {
        Call("Destroy");
        lua = null;
    }

    protected override void OnStart() => Call("Start");

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>The next life of a pooled object gets a table of its own.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool) => lua = null;

    void ITriggerListener.OnTriggerEnter(Collider other) => Call("OnTriggerEnter", other.SceneObject);

    void ICollisionListener.OnCollisionEnter(Collider other) => Call("OnCollisionEnter", other);

    void IControllerListener.OnControllerHit(Collider other) => Call("OnControllerColliderHit", other.SceneObject);

    private void Call(string function, params object?[] arguments) =>
        (lua?[function] as FunctionHandle)?.Call([lua, .. arguments]);
}
