using Engine;
using Lua;

/// <summary>
/// An empty screen of 1280 x 720 units, on which tests place panels, and the scripts that panels call.
/// </summary>
public abstract class PanelTest : ScriptTest
{
    protected PanelTest()
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        World.Screen.Resize(1280, 720);
        World.Ui.SoundPlayer = (path, _, _) => Sounds.Add(path);
        World.Assets.Find<SceneObject>("Ui/Camera")!.Copy();
    }

    protected List<string> Sounds { get; } = [];

    public override void Dispose()
    {
        LuaFunctionHelper.GetLoadedUIObjects = null;
        LuaFunctionHelper.CloseUI = null;
        LuaFunctionHelper.OpenRuleUI = null;
        base.Dispose();
    }

    /// <summary>Sets a global of the scripts.</summary>
    protected void Give(string name, object value) =>
        Get<FunctionHandle>($"function(value) {name} = value end")!.Call(value);

    /// <summary>Makes an object from template data, in the scene or as a child.</summary>
    protected SceneObject Add(string name, string data, SceneObject? parent = null)
    {
        SceneObject item = Template.Read(World, data, name).Copy(parent?.Transform);
        item.Name = name;
        return item;
    }

    /// <summary>A panel that takes up the screen.</summary>
    protected SceneObject AddPanel(string name, string children = "", string components = "") =>
        Add(
            name,
            $$"""{ "layer": "UI", "components": { "UiRoot": {}, "Panel": {}, {{components}} }, "children": [{{children}}] }"""
        );

    protected void Wait(float seconds)
    {
        for (int frame = 0; frame < MathF.Round(seconds * 60f); frame++)
            World.Step();
    }

    /// <summary>Taps a position, in the panels' units.</summary>
    protected void Click(float x, float y)
    {
        Press(x, y);
        World.Input.ReleasePointer(1);
        World.Step();
    }

    protected void Press(float x, float y)
    {
        World.Step(); // Touches hit the widgets of the last frame.
        World.Input.PressPointer(1, new(640f + x, 360f + y));
        World.Step();
    }
}
