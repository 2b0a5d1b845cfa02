using Engine;
using Korvane;
using Lua;

// Finding what the player points at.
public static partial class UILuaHelper
{
    private const float PickingRayLength = 1000f;

    /// <summary>The panel camera that handles the present touch.</summary>
    public static Transform? GetUICameraTransform() => World.Current.Ui.CurrentCamera?.Transform;

    /// <summary>The script's record of the player under the finger.</summary>
    public static TableHandle? PickPlayer()
    {
        if (GameMainCamera.Instance.camera is not { } camera)
            return null;
        Ray ray = camera.ScreenRay(camera.World.Ui.TouchPosition);
        var players = LayerMask.Of(GameLayer.Name.Player, GameLayer.Name.SelfPlayer);
        RayHit? hit = camera.World.Physics.Raycast(ray, PickingRayLength, players);
        return hit?.SceneObject.GetComponent<Player>()?.playerData.luaData;
    }

    /// <summary>Transforms a direction: the matrix's translation is ignored.</summary>
    public static Vector3 MatrixMultiplyVector(Matrix4x4 matrix, Vector3 v) => matrix.TransformVector(v);

    public static bool IsGUIVisible() => GameManager.Instance?.GUIObj.OrNone() is { ActiveSelf: true };

    /// <summary>Calls back with the root of a creature's tips; without it if the player's land isn't shown.</summary>
    public static void GetCreatureTipUIRoot(int treeID, int creatureID, FunctionHandle? cb)
    {
        if (CreatureLandUI.Instance is { } land)
            land.GetTipUIRoot(treeID, creatureID, cb);
        else
            ScriptHelp.Tell(cb);
    }
}
