namespace Engine;

public sealed partial class World
{
    /// <summary>The types that data may name.</summary>
    public TypeRegistry Types { get; } = new(typeof(World).Assembly);

    /// <summary>What the packs hold.</summary>
    public Assets Assets => field ??= new(this);

    /// <summary>Where templates lie: no search comes here, and nothing in it runs.</summary>
    internal Scene Templates => field ??= new(this, "Templates");

    /// <summary>Adds a scene of the packs to those that are loaded.</summary>
    /// <exception cref="DataException">There is none of that name, or it can't be used; nothing of it stays.</exception>
    public Scene LoadScene(string name)
    {
        AssetFile file = Assets.FindScene(name) ?? throw new DataException($"there is no scene \"{name}\"");
        Scene scene = CreateScene(name);
        try
        {
            SceneObject.FinishBuilding(Assets.ReadJson(file, json => TemplateReader.ReadScene(scene, json)));
            return scene;
        }
        catch
        {
            Unload(scene);
            throw;
        }
    }
}
