using System;
using System.Collections.Generic;
using Halvane;
using Newtonsoft.Json.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

public sealed class JsonUtilsTests : EngineTest
{
    static readonly JObject Message = JObject.Parse(
        """{"below":-1,"text":"a","number":2.50,"nothing":null,"empty":[],"time":2.5,"list":[{"a":1},"b"],"members":{"x":1,"y":"z"},"flags":[true,false]}""");

    [Fact]
    public void WhatIsMissingGivesTheFallbackOrFails()
    {
        Assert.Equal(7, JsonUtils.GetIntProperty(Message, "below", true, 7));
        Assert.Equal("b", JsonUtils.GetStringProperty(Message, "nothing", true, "b"));
        Assert.Empty(JsonUtils.GetListProperties(Message, "empty", true));
        Assert.Empty(JsonUtils.GetDictionaryProperties(null, "members"));
        Assert.Throws<ArgumentException>(() => JsonUtils.GetIntProperty(Message, "below", false, 7));
        Assert.Throws<ArgumentException>(() => JsonUtils.GetListProperties(Message, "empty", false));
        Assert.Throws<ArgumentException>(() => JsonUtils.GetDateTimeProperty(Message, "nowhere", false));
    }

    [Fact]
    public void MembersAreReadAsTheyAreWanted()
    {
        Assert.Equal("a", JsonUtils.GetStringProperty(Message, "text", false, null));
        Assert.Equal("2.5", JsonUtils.GetStringProperty(Message, "number", false, null));
        Assert.Equal(new DateTime(1970, 1, 1, 0, 0, 2), JsonUtils.GetDateTimeProperty(Message, "time", false));
        Assert.Equal(["{\"a\":1}", "\"b\""], JsonUtils.GetListJsonClassProperties(Message, "list", false, null));
        Assert.Equal(["1", "z"], JsonUtils.GetListProperties(Message, "members", false));
        Assert.Equal([true, false], JsonUtils.GetListBoolProperties(Message, "flags", false, null));
        Assert.Equal(new Dictionary<string, object> { ["x"] = "1", ["y"] = "z" }, JsonUtils.GetDictionaryProperties(Message, "members"));
    }

    [Fact]
    public void AWordThatMeansNoKindOfLogLineMeansAnException()
    {
        Assert.Equal(LogKind.Warning, default(LogKind).SetLogType("Warning"));
        Assert.Equal(LogKind.Exception, default(LogKind).SetLogType("loud"));
    }
}
