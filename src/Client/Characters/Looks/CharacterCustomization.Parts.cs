using Engine;
using KvPackSystem;

// Changes of single parts. The callback runs once when a change is finished, even if it failed.
public partial class CharacterCustomization
{
    /// <summary>The bounds of a head or body in the space of its node. They are longest along z.</summary>
    public static readonly Bounds FIXED_CHARACTER_BOUNDS = new(Vector3.Zero, new(0.5f, 0.5f, 1f));

    /// <summary>An empty name changes nothing. If the resource is missing, the former part stays.</summary>
    public Resource? ChangeHead(string? resName, Action? onLoaded) =>
        ChangeSkin(data.head, resName, headNode, EquipFXPos.Head, onLoaded);

    /// <inheritdoc cref="ChangeHead"/>
    public Resource? ChangeBody(string? resName, Action? onLoaded) =>
        ChangeSkin(data.body, resName, bodyNode, EquipFXPos.Body, onLoaded);

    /// <summary>An empty name changes nothing. If the resource is missing, the face is removed.</summary>
    public Resource? ChangeFace(string? resName, Action? onLoaded)
    {
        ResInfo face = data.face;
        if (string.IsNullOrEmpty(resName) || face.IsSame(resName))
        {
            onLoaded?.Invoke();
            return null;
        }
        face.resName = resName;
        face.IsLoading = true;
        return LoadEquipment(
            resName,
            template =>
            {
                if (this.IsAlive() && face.IsLoading && face.resName == resName)
                {
                    face.IsLoading = false;
                    face.resObj.OrNone()?.Destroy();
                    face.prefab = template;
                    face.resObj = Attach(template, faceRoot);
                }
                onLoaded?.Invoke();
            }
        );
    }

    /// <summary>The callback gets null for an empty name and for a missing resource, which is logged.</summary>
    public Resource? LoadEquipment(string? resName, Action<SceneObject?> onLoaded)
    {
        if (string.IsNullOrEmpty(resName) || PlayerResourceCache.GetResourcePrefab(resName) is not { } kept)
            return LoadResource(
                resName,
                static (name, use) => ResourceManager.Instance.LoadEquipment(name, use),
                onLoaded
            );
        onLoaded(kept);
        return null;
    }

    /// <inheritdoc cref="LoadEquipment"/>
    public Resource? LoadCharacter(string? resName, Action<SceneObject?> onLoaded) =>
        LoadResource(resName, static (name, use) => ResourceManager.Instance.LoadCharacter(name, use), onLoaded);

    /// <inheritdoc cref="LoadEquipment"/>
    public Resource? LoadWeaponAI(string? resName, Action<SceneObject?> onLoaded) =>
        LoadResource(resName, static (name, use) => ResourceManager.Instance.LoadWeaponAI(name, use), onLoaded);

    private static Resource? LoadResource(
        string? resName,
        Func<string, Action<SceneObject?>, Resource?> loader,
        Action<SceneObject?> onLoaded
    )
    {
        if (string.IsNullOrEmpty(resName))
        {
            onLoaded(null);
            return null;
        }
        return loader(
            resName,
            template =>
            {
                if (!template.IsAlive())
                    Log.Warning($"Cannot find resource: [{resName}]");
                onLoaded(template.OrNone());
            }
        );
    }

    /// <summary>Replaces the mesh of a head or body, even if the name is the same as before.</summary>
    private Resource? ChangeSkin(
        ResInfo part,
        string? resName,
        SceneObject? node,
        EquipFXPos position,
        Action? onLoaded
    )
    {
        if (string.IsNullOrEmpty(resName))
        {
            onLoaded?.Invoke();
            return null;
        }
        part.resName = resName;
        if (node.OrNone()?.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true) is not { } skin)
        {
            part.prefab = null;
            onLoaded?.Invoke();
            return null;
        }
        return LoadEquipment(
            resName,
            template =>
            {
                if (this.IsAlive() && part.resName == resName)
                {
                    part.prefab = template;
                    if (template != null)
                        PutOn(resName, template, skin, position);
                }
                onLoaded?.Invoke();
            }
        );
    }

    private void PutOn(string resName, SceneObject template, SkinnedMeshRenderer skin, EquipFXPos position)
    {
        if (template.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true) is not { } source)
        {
            Log.Warning($"Connot find any SkinnedMeshRenderer in resource [{resName}]");
            return;
        }
        skin.Mesh = source.Mesh;
        skin.SharedMaterials = source.SharedMaterials;
        skin.Bones = FindBones(source.Mesh.OrNone()?.BoneNames ?? []);
        skin.LocalBounds = FIXED_CHARACTER_BOUNDS;
        effects.Change(position, template.GetComponent<EquipmentFXLoader>());
    }

    /// <summary>The character's own bones, by name. Of several with one name the last counts.</summary>
    private Transform?[] FindBones(string[] names)
    {
        var bones = new Dictionary<string, Transform>();
        foreach (Transform bone in SceneObject.GetComponentsInChildren<Transform>(includeInactive: true))
            bones[bone.SceneObject.Name] = bone;
        return [.. names.Select(bones.GetValueOrDefault)];
    }

    private SceneObject? Attach(SceneObject? template, Transform? root)
    {
        if (!template.IsAlive())
            return null;
        SceneObject part = template.Copy();
        part.IsGuest = true;
        if (root.IsAlive())
        {
            part.Transform.AttachToParent(root);
            part.SetLayerIncludeChildren(root.SceneObject.Layer);
        }
        if (player is { visible: false })
            player.OnRendererUpdated();
        return part;
    }
}
