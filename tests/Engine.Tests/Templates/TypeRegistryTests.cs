using Engine;

namespace FirstPlace
{
    public class Twin;
}

namespace SecondPlace
{
    public class Twin
    {
        public class Inner;
    }
}

public class TypeRegistryTests : WorldTest
{
    [Fact]
    public void Types_are_found_by_full_name_and_by_a_bare_name_that_is_unique()
    {
        World.Types.Add(typeof(TypeRegistryTests).Assembly);
        World.Types.Add(typeof(SecondPlace.Twin.Inner));

        Assert.Equal(typeof(FirstPlace.Twin), World.Types.Find("FirstPlace.Twin"));
        Assert.Equal(typeof(SecondPlace.Twin.Inner), World.Types.Find("SecondPlace.Twin.Inner"));
        Assert.Equal(typeof(SecondPlace.Twin.Inner), World.Types.Find("Inner"));
        Assert.Equal(typeof(Camera), World.Types.Find("Camera"));
        Assert.Null(World.Types.Find("Twin"));
        Assert.Null(World.Types.Find("Stranger"));
    }
}
