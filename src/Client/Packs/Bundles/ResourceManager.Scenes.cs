using Lua;

namespace KvPackSystem;

// Scenes, which take with them what only they needed.
public partial class ResourceManager
{
    public Resource? LoadScene(string sceneName, FunctionHandle? callback) => null;

    public void ClearScene(Resource? resource) { }

    public float LoadProgress(Resource? resource) => resource?.LoadProgress() ?? 0f;

    public void UnloadUnusedAssets() { }
}
