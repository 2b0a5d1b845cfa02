namespace Engine;

public sealed partial class World
{
    /// <summary>The types that data files can refer to.</summary>
    public TypeRegistry Types { get; } = new(typeof(World).Assembly);

    /// <summary>The assets in the loaded packs.</summary>
    public Assets Assets => field ??= new(this);

    /// <summary>Lets the packs below a folder replace those that the game has used so far.</summary>
    public void RenewAssets(string folder)
    {
        Assets.Renew(folder);
        Graphics.ForgetAssets();
        Ui.ForgetAssets();
    }

    /// <summary>Contains the templates. Searches skip this scene, and its objects never run.</summary>
    internal Scene Templates => field ??= new(this, "Templates");
}
