using Engine;
using KvPackSystem;

/// <summary>Runs a script for the panels of a scene. It stands before them.</summary>
public class SceneScript : Component
{
    public string script = "";

    protected override void OnCreated() => LuaManager.Launch().DoFile(script);
}
