using Engine;
using Lua;

/// <summary>Tells a script's table what happens to an object, each in the function of that name.</summary>
public class LuaObject : Component, ITriggerListener, ICollisionListener, IControllerListener
{
    [NotData]
    public TableHandle? lua { get; set; }

    /// <summary>The object stays; the table hears no more.</summary>
    public new void Destroy()
    {
        Call("Destroy");
        lua = null;
    }

    protected override void OnStart() => Call("Start");

    void ITriggerListener.OnTriggerEnter(Collider other) => Call("OnTriggerEnter", other.SceneObject);

    void ICollisionListener.OnCollisionEnter(Collider other) => Call("OnCollisionEnter", other);

    void IControllerListener.OnControllerHit(Collider other) => Call("OnControllerColliderHit", other.SceneObject);

    private void Call(string function, params object?[] arguments) =>
        (lua?[function] as FunctionHandle)?.Call([lua, .. arguments]);
}
