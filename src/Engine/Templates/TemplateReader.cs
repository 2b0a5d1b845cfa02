/*
 * Turns the JSON of one template or scene into scene objects, with a new reader for each file.
 * BuildObject, SetPart and BuildObjects call each other down the tree, setting names, layers and
 * poses at once but only queueing the JSON of components. FillComponents works through that queue
 * when the tree is complete, and a scene's render settings come last. The list of top objects is
 * shared: path lookups search it, and Read destroys what is in it when anything fails.
 */
using System.Text.Json;

namespace Engine;

/// <summary>
/// Builds the objects of one template or scene. First all objects and components come into being, then their data is
/// filled in, so that references may point anywhere in the file.
/// </summary>
internal sealed class TemplateReader
{
    /// <summary>Many times what our figures have. Calls that go from object to object would use up the stack.</summary>
    private const int MostLevels = 250;

    private readonly World world;
    private readonly Scene scene;
    private readonly DataReader reader;
    private readonly ObjectPaths paths;
    private readonly List<SceneObject> tops = [];
    /// <summary>
    /// In the order of the file. The elements belong to a JsonDocument that the caller owns, so
    /// they must be used up before it is disposed.
    /// </summary>
    private readonly List<(Component Component, string Key, JsonElement Json)> unfilled = [];

    private TemplateReader(Scene scene, bool isTemplate)
    {
        world = scene.World;
        this.scene = scene;
        // Gets the list itself while it is still empty, and so sees the objects that Create adds
        // later.
        paths = new(tops, isTemplate);
        string file = isTemplate ? "Template" : $"Scene {scene.Name}";
        // The text is put together only when it is asked for, so it names the object that Here
        // refers to at that moment.
        reader = new(FindReference, world.Assets.ReportUnread(() => $"{file}, {paths.Here?.Path}"));
    }

    /// <param name="built">Gets the template before its data is filled in: it may refer to others that refer to it.</param>
    public static SceneObject ReadTemplate(
        World world,
        JsonElement json,
        string name,
        Action<SceneObject>? built = null
    )
    {
        var file = new TemplateReader(world.Templates, isTemplate: true);
        file.Read(() =>
        {
            SceneObject top = file.BuildObject(json, parent: null, existing: null, name);
            // Copied templates add their own levels to those in the file: one with 4 levels,
            // placed on level 3, reaches down to level 6. The check therefore counts the built
            // objects, and does so before anything else gets to see them.
            if (CountLevels(top.Transform) > MostLevels)
                throw new DataException($"more than {MostLevels} objects lie within each other");
            // An error while filling still destroys this object, even though the callback has
            // already received it.
            built?.Invoke(top);
            file.FillComponents();
        });
        return file.tops[0];
    }

    /// <summary>Builds a scene's objects. They stay under construction, so inactive.</summary>
    public static IReadOnlyList<SceneObject> ReadScene(Scene scene, JsonElement json)
    {
        var file = new TemplateReader(scene, isTemplate: false);
        file.Read(() =>
        {
            // Runs before anything is built; the loop only serves to fetch the first unknown part,
            // if there is one.
            foreach (
                JsonProperty part in json.EnumerateObject().Where(part => part.Name is not ("objects" or "render"))
            )
                throw new DataException($"a scene has \"objects\" and \"render\", not \"{part.Name}\"");
            if (json.TryGetProperty("objects", out JsonElement objects))
                file.BuildObjects(objects, parent: null);
            file.FillComponents();
            // Comes last, so that an error in an object or component leaves the world's render
            // settings as they were.
            if (json.TryGetProperty("render", out JsonElement render))
                file.FillSettings(scene.World.RenderSettings, render);
        });
        return file.tops;
    }

    /// <summary>
    /// Counts the longest chain, including the top itself: an object without children gives 1, one
    /// with a grandchild gives 3.
    /// </summary>
    private static int CountLevels(Transform top)
    {
        int below = 0;
        foreach (Transform child in top)
            below = System.Math.Max(below, CountLevels(child));
        return below + 1;
    }

    /// <summary>Runs <paramref name="read"/>. After an error, all objects built so far are destroyed.</summary>
    private void Read(Action read)
    {
        try
        {
            read();
        }
        catch
        {
            // Catches every kind of exception, not just DataException. Objects below the top ones
            // aren't listed, as they hang from these.
            foreach (SceneObject top in tops)
                top.DestroyNow();
            throw;
        }
    }

    private void BuildObjects(JsonElement json, SceneObject? parent)
    {
        if (json.ValueKind != JsonValueKind.Array)
            throw DataReader.Expected("a list of objects", json);
        // An entry with the name of a child that came with the template changes that child; other entries create new
        // ones.
        var existing = new List<SceneObject>();
        // Without a parent the comparison with null is false, so the list stays empty and a
        // scene's top entries find nothing to change. The children are collected before any entry
        // is built, so entries never match objects created by earlier ones.
        for (int i = 0; i < parent?.Transform.ChildCount; i++)
            existing.Add(parent.Transform.GetChild(i).SceneObject);
        foreach (JsonElement item in json.EnumerateArray())
        {
            // An entry that is no object can't be asked for a name; BuildObject rejects it.
            string? name = item.ValueKind == JsonValueKind.Object ? NameIn(item) : null;
            SceneObject? changed = existing.Find(child => child.Name == name);
            // Each child can be changed once. With two children named "Wheel" and three such
            // entries, the first two entries change them and the third creates a new one.
            if (changed != null)
                existing.Remove(changed);
            BuildObject(item, parent, changed, name);
        }
    }

    private SceneObject BuildObject(JsonElement json, SceneObject? parent, SceneObject? existing, string? name)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw DataReader.Expected("an object in braces", json);
        SceneObject item = existing ?? Create(json, parent);
        // The name in the file wins, then the one passed in, such as that of the template;
        // otherwise the object keeps the name it was created or copied with.
        item.Name = NameIn(json) ?? name ?? item.Name;
        foreach (JsonProperty property in json.EnumerateObject())
        {
            try
            {
                SetPart(item, property.Name, property.Value);
            }
            catch (DataException exception)
            {
                // Errors from nested objects pass through here again on their way up; the property
                // name is added only while the exception has no object path.
                if (exception.ObjectPath == "")
                    exception.AddField(property.Name);
                exception.SetObject(item);
                throw;
            }
        }
        return item;
    }

    private string? NameIn(JsonElement json) =>
        json.TryGetProperty("name", out JsonElement name) ? reader.Read<string>(name) : null;

    private SceneObject Create(JsonElement json, SceneObject? parent)
    {
        // Only a new object takes its parent's layer, as it is at this moment; parts are applied
        // in the order of the file. A copy comes with what its template has.
        SceneObject item = json.TryGetProperty("template", out JsonElement origin)
            ? ObjectCopier.Copy(world.Assets.GetFinishedTemplate(reader.Read<string>(origin)), scene, parent)
            : new SceneObject("Object", scene, parent) { Layer = parent?.Layer ?? Layers.Default };
        // Must come before the size check, so that Read can destroy the object if that check
        // throws.
        if (parent == null)
            tops.Add(item);
        world.Assets.CheckSize();
        return item;
    }

    private void SetPart(SceneObject item, string part, JsonElement json)
    {
        Transform place = item.Transform;
        switch (part)
        {
            case "name" or "template":
                break;
            case "layer":
                item.Layer = ReadLayer(json);
                break;
            case "tag":
                item.Tag = reader.Read<string>(json);
                break;
            case "active":
                item.SetActive(reader.Read<bool>(json));
                break;
            case "position":
                place.LocalPosition = reader.Read<Vector3>(json);
                break;
            case "rotation":
                place.LocalRotation = reader.Read<Quaternion>(json);
                break;
            case "scale":
                // A single number scales all axes alike: 2 becomes (2, 2, 2).
                place.LocalScale =
                    json.ValueKind == JsonValueKind.Number
                        ? Vector3.One * reader.Read<float>(json)
                        : reader.Read<Vector3>(json);
                break;
            case "components":
                BuildComponents(item, json);
                break;
            case "children":
                BuildObjects(json, item);
                break;
            default:
                throw new DataException("an object has no such part");
        }
    }

    private int ReadLayer(JsonElement json)
    {
        int layer =
            json.ValueKind == JsonValueKind.Number ? reader.Read<int>(json) : Layers.Find(reader.Read<string>(json));
        // Numbers and names go through the same range check, so a number must lie between 0 and
        // Layers.Count - 1.
        return layer is >= 0 and < Layers.Count ? layer : throw DataReader.Expected("the name of a layer", json);
    }

    private void BuildComponents(SceneObject item, JsonElement json)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw DataReader.Expected("components in braces", json);
        foreach (JsonProperty property in json.EnumerateObject())
        {
            if (property.Value.ValueKind != JsonValueKind.Object)
                throw DataReader.Expected($"the data of {property.Name} in braces", property.Value);
            // The component is attached now but filled later, when the objects it may refer to
            // exist.
            unfilled.Add((GetOrAttach(item, property.Name), property.Name, property.Value));
        }
    }

    /// <summary>The key is a type name, followed by an id where the object has several of that type.</summary>
    private Component GetOrAttach(SceneObject item, string key)
    {
        // Splits at the first space only, so "Light left lamp" means the type "Light" with the id
        // "left lamp".
        string[] parts = key.Split(' ', 2);
        string? id = parts.Length == 2 ? parts[1] : null;
        Type type = world.Types.Find(parts[0]) ?? throw new DataException(world.Types.Explain(parts[0]));
        if (type.IsAbstract || type == typeof(Transform) || !typeof(Component).IsAssignableFrom(type))
            throw new DataException($"{type} is no component that can be added");
        foreach (Component component in item.Components)
        {
            // The type must be exactly the same, and a key without an id only matches a component
            // without one. A match, such as a component that came with the template, is changed
            // instead of doubled.
            if (component.GetType() == type && component.Id == id)
                return component;
        }
        Component added = item.Attach((Component)Activator.CreateInstance(type)!);
        added.Id = id;
        return added;
    }

    private void FillComponents()
    {
        foreach ((Component component, string key, JsonElement json) in unfilled)
        {
            // Must be set before filling, as paths that start with "." are followed from this
            // object.
            paths.Here = component.SceneObject;
            try
            {
                reader.Fill(component, json);
            }
            catch (DataException exception)
            {
                exception.AddField(key);
                exception.SetObject(component.SceneObject);
                throw;
            }
        }
    }

    /// <summary>Settings missing in the scene's file get their defaults. On an error nothing changes.</summary>
    private void FillSettings(RenderSettings settings, JsonElement json)
    {
        // Filling a fresh object provides the defaults, and the real settings are touched only
        // after all of the JSON has been read. The empty dictionary means that references to
        // assets are carried over as they are.
        var changed = new RenderSettings();
        reader.Fill(changed, json);
        DataType.Of(typeof(RenderSettings)).CopyMembers(changed, settings, []);
    }

    /// <summary>
    /// "../Door" is searched for within this file, "Door" among the assets. A path that leads
    /// nowhere throws, so null can only come from the assets.
    /// </summary>
    private EngineObject? FindReference(string text, Type type) =>
        ObjectPaths.IsPath(text) ? paths.Find(text, type) : world.Assets.FindForData(text, type);
}
