public sealed class JsonTests
{
    sealed class Upgrade
    {
        public string Id => $"{unit}+";
        public string unit = "";
        public List<int> costs = [];
    }

    sealed class Counted
    {
        public int level;
        public int Level => level + 1;
    }

    [Fact]
    public void Fields_come_before_properties_and_are_read_in_any_case()
    {
        var read = Json.Read<Upgrade>("""{"UNIT":"Grunt","costs":["5",6],"unheardOf":{}}""");
        Assert.Equal("""{"unit":"Grunt","costs":[5,6],"Id":"Grunt+"}""", Json.Write(read));
    }

    [Fact]
    public void A_field_and_a_property_that_differ_only_in_case_keep_their_own_values()
    {
        var text = Json.Write(new List<Counted> { new() { level = 3 } });
        Assert.Equal("""[{"level":3,"Level":4}]""", text);
        Assert.Equal(3, Json.Read<List<Counted>>(text)[0].level);
    }
}
