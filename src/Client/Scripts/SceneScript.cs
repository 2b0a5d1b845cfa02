using Engine;
using KvPackSystem;

/// <summary>Runs a script for a scene's panels. Has to come before them in the scene.</summary>
public class SceneScript : Component
{
    public string script = "";

    protected override void OnCreated() => LuaManager.Launch().DoFile(script);
}
