using System.Reflection;

namespace Lua;

/// <summary>A field or property, which scripts read and write by its name.</summary>
internal sealed class DataMember
{
    private readonly Invocation? read;
    private readonly Invocation? write;
    private readonly MemberInfo member;

    public DataMember(FieldInfo field)
    {
        member = field;
        Type = field.FieldType;
        IsStatic = field.IsStatic;
        read = new Invocation(() => MemberDescription.OfReading(this));
        if (!field.IsInitOnly)
            write = new Invocation(() => MemberDescription.OfWriting(this));
    }

    public DataMember(PropertyInfo property, bool isWritable = true)
    {
        member = property;
        Type = property.PropertyType;
        IsStatic = property.GetAccessors()[0].IsStatic;
        if (property.GetGetMethod() != null)
            read = new Invocation(() => MemberDescription.OfReading(this));
        if (isWritable && property.GetSetMethod() != null)
            write = new Invocation(() => MemberDescription.OfWriting(this));
    }

    public Type Owner => member.DeclaringType!;
    public Type Type { get; }
    public bool IsStatic { get; }
    public bool IsWritable => write != null;

    public Code On(Code? self) => Code.MakeMemberAccess(self, member);

    /// <summary>Answers an <c>__index</c>.</summary>
    public int Read(Binder binder, LuaCall call, object? self)
    {
        Check(self);
        return read?.Run(binder, self, call, 2) ?? throw new LuaException($"'{member.Name}' can only be written");
    }

    /// <summary>Answers a <c>__newindex</c>.</summary>
    public void Write(Binder binder, LuaCall call, object? self)
    {
        Check(self);
        write!.Run(binder, self, call, 2);
    }

    private void Check(object? self)
    {
        if (!IsStatic && self == null)
            throw new LuaException($"'{member.Name}' belongs to each {Owner.Name}, not to the class");
    }
}
