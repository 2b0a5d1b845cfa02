namespace Lua;

public sealed partial class LuaState
{
    private readonly StringPool pool = new();

    /// <summary>The globals of chunks that scripts load themselves.</summary>
    internal LuaTable ChunkEnvironment { get; set; }

    /// <summary>Returns one shared string object for equal texts, which makes table lookups faster.</summary>
    internal LuaString Intern(string text)
    {
        var name = LuaString.FromText(text);
        return pool.Get(name.Bytes);
    }

    /// <summary>Compiles a source and chunk name given as bytes, one to a character.</summary>
    internal LuaFunction Compile(string source, string chunkName, LuaTable environment)
    {
        var chunk = new ChunkName(chunkName);
        var tree = Parser.Parse(source, chunk, pool);
        return new ScriptFunction(CodeGenerator.Generate(tree, chunk), [], environment);
    }
}
