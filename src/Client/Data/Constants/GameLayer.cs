using Engine;

/// <summary>The layers that scene objects lie on.</summary>
public static class GameLayer
{
    /// <summary>The bit of a layer in a mask. For a missing layer, -1, it is the top bit.</summary>
    public static int MB(int layer) => 1 << layer;

    /// <summary>Layer names, as scenes and templates write them.</summary>
    public static class Name
    {
        public const string Default = "Default";
        public const string Float = "Float";
        public const string Player = "Player";
        public const string DemolishWeapon = "DemolishWeapon";
        public const string SelfPlayer = "SelfPlayer";
        public const string Monster = "Monster";
        public const string Pickable = "Pickable";
        public const string AttackBox = "AttackBox";
        public const string Ground = "Ground";
        public const string Scene = "Scene";
        public const string Wall = "Wall";
        public const string Death = "Death";
        public const string CameraBlock = "CameraBlock";
        public const string UI = "UI";
        public const string UIAvatar = "UIAvatar";
        public const string UIDebug = "UIDebug";
        public const string Cutscene = "Cutscene";
        public const string CloakGrass = "CloakGrass";

        // For scenes in which groups of units are commanded with the mouse.
        public const string Terrain = "Terrain";
        public const string LocalPlayer = "LocalPlayer";
    }

    /// <summary>Layer numbers; -1 for a layer that the game doesn't have.</summary>
    public static class ID
    {
        public static int UI => Layers.Find(Name.UI);
        public static int UIAvatar => Layers.Find(Name.UIAvatar);
        public static int UIDebug => Layers.Find(Name.UIDebug);
        public static int Cutscene => Layers.Find(Name.Cutscene);
        public static int Default => Layers.Find(Name.Default);
        public static int Float => Layers.Find(Name.Float);
        public static int Player => Layers.Find(Name.Player);
        public static int SelfPlayer => Layers.Find(Name.SelfPlayer);
        public static int DemolishWeapon => Layers.Find(Name.DemolishWeapon);
        public static int Monster => Layers.Find(Name.Monster);
        public static int Pickable => Layers.Find(Name.Pickable);
        public static int AttackBox => Layers.Find(Name.AttackBox);
        public static int Ground => Layers.Find(Name.Ground);
        public static int Scene => Layers.Find(Name.Scene);
        public static int Wall => Layers.Find(Name.Wall);
        public static int CloakGrass => Layers.Find(Name.CloakGrass);
        public static int Terrain => Layers.Find(Name.Terrain);
        public static int LocalPlayer => Layers.Find(Name.LocalPlayer);
    }

    /// <summary>Masks of several layers.</summary>
    public static class Bit
    {
        public static int AllUIs => MB(ID.UI) | MB(ID.UIAvatar) | MB(ID.UIDebug);

        /// <summary>Layers that reflections on the ground leave out.</summary>
        public static int InvalidToPlanarRef => AllUIs | MB(ID.Cutscene);
    }
}
