/*
 * Stores a text as a UTF-8 asset under the given name and returns it.
 */
using System.Text;
using Engine;

internal static class AssetsForTests
{
    public static TextAsset AddText(this Assets assets, string name, string text)
    {
        var asset = new TextAsset(name, Encoding.UTF8.GetBytes(text));
        assets.Add(name, asset);
        return asset;
    }
}
