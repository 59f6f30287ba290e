/*
 * Checks the views through which records are read: the streaming FullJsonIncrementalParsable, the
 * whole-document FullJsonNetParsable and MsgpackParsable, along with JsonStacker and the parsers
 * that guard against failed pushes. A streaming view goes forward only, so each value has to be
 * read or skipped before the next key, and a second reading needs a bookmark. Walk does this for a
 * whole view and returns the keys it was given.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using System.Text;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class JsonViewTests : JsonCase
{
    [Fact]
    public void Walks_a_reply_into_its_data_and_reads_the_error_from_the_root()
    {
        const string json = """{"code":5,"a":[1],"err":{"x":["y"]},"data":{"b":{"c":[{}]},"data":7},"late":1}""";
        using var view = new FullJsonIncrementalParsable(json, null, new RootErrorParser());
        // The walk steps into the outer "data" instead of reporting it, so "b" and the inner
        // "data" are listed. It ends with that object, and "late" is not reached.
        Assert.Equal(new[] { "a", "err", "b", "data" }, Walk(view, rootAccess: true).Where(key => key != "code"));
        Assert.Equal(5, view.GetRootError()!.Code);

        using var fine = new FullJsonIncrementalParsable(Encoding.UTF8.GetBytes("""{"data":null,"b":1}"""), null, new RootErrorParser());
        // A null "data" has nothing to step into, so the walk passes over it and goes on with "b".
        Assert.Equal(new[] { "b" }, Walk(fine, rootAccess: true));
        Assert.Null(fine.GetRootError());
    }

    [Fact]
    public void Reads_one_element_twice_by_a_bookmark()
    {
        using var view = new FullJsonIncrementalParsable("""[{"instance_id":1,"name":"a"},{"instance_id":2}]""");
        var read = new List<string?>();
        using IEnumerator<bool> elements = view.GetIncrementalListEnumerator();
        while (elements.MoveNext())
        {
            // Set after MoveNext, when the view stands at the element, so that ApplyBookMark
            // returns to its start. The second element has no name and gives just "2".
            view.BookMarkStream();
            int id = view.ToObject<AccountModel>()!.InstanceId;
            view.ApplyBookMark();
            read.Add(id + view.ToObject<AccountModel>()!.Name);
        }
        Assert.Equal(new[] { "1a", "2" }, read);
    }

    [Fact]
    public void Skips_and_logs_a_type_without_a_reader()
    {
        using var view = new FullJsonIncrementalParsable("""{"a":{"b":[1,{}]},"c":"d"}""");
        using IEnumerator<string> keys = view.GetIncrementalKeyEnumerator(false);
        Assert.True(keys.MoveNext());
        // The value is passed over as a whole although nothing could be made of it. Otherwise the
        // next MoveNext would land inside it and not on "c".
        Assert.Null(view.ToObject<List<float>>());
        Assert.Contains("Couldn't find type", Assert.Single(Logged));
        Assert.True(keys.MoveNext());
        Assert.Equal("d", view.GetString());
        // A stream does not know its keys in advance, so only the whole-document view can list
        // them.
        Assert.Throws<InvalidOperationException>(() => view.Keys);
    }

    [Fact]
    public void Looks_up_the_parts_of_a_whole_document()
    {
        using var view = new FullJsonNetParsable(Encoding.UTF8.GetBytes("""{"b":"é","a":[{"instance_id":3},5]}"""));
        Assert.Equal(new[] { "b", "a" }, view.Keys);
        Assert.Equal("é", view["b"].GetString());
        Assert.Equal(3, view["a"].First().ToObject<AccountModel>()!.InstanceId);
        Assert.Equal(5, view["a"].Last().ToObject<long>());
    }

    [Fact]
    public void Fills_records_from_message_pack()
    {
        // The values do not match the types of Outer on purpose: 2.5 goes into an int as 2, a null
        // text becomes empty, a mixed list of int and long becomes long[], and the text "7"
        // becomes a number.
        var view = new MsgpackParsable(new Dictionary<string, object>
        {
            ["count"] = 2.5, ["name"] = null!, ["ids"] = new List<object> { 1, 2L }, ["inner"] = new Dictionary<string, object> { ["level"] = "7" },
        });
        Outer read = view.ToObject<Outer>()!;
        Assert.Equal((2, "", 7), (read.Count, read.Name, read.Inner!.Level));
        Assert.Equal(new long[] { 1, 2 }, read.Ids);
        // The inner map holds only "level" and none of the keys of Outer, and a missing key throws
        // here.
        Assert.Throws<KeyNotFoundException>(() => view["inner"].ToObject<Outer>());
        Assert.Throws<InvalidOperationException>(() => view.GetString());
    }

    [Fact]
    public void Cuts_a_document_into_its_containers()
    {
        var byKey = Assert.IsType<Dictionary<string, System.IO.MemoryStream>>(JsonStacker.Parse(Encoding.UTF8.GetBytes("""{"a":{"x":"}"},"n":1,"b":[[2]]}""")));
        Assert.Equal(new[] { "a", "b" }, byKey.Keys);
        // Each stream starts at its container but runs on to the end of the document, so a reader
        // has to stop at the matching bracket by itself. The brace inside the text "}" is not
        // counted, and the plain number "n" gets no stream.
        Assert.Equal("[[2]]}", new System.IO.StreamReader(byKey["b"]).ReadToEnd());
        Assert.Equal(2, JsonStacker.Parse(Encoding.UTF8.GetBytes("[{},3,{}]")).Count);
    }

    [Fact]
    public void A_failed_push_ends_as_an_empty_result()
    {
        var results = new List<AccountModel?>();
        // The callback is called even though the text breaks off, with null, so whoever waits for
        // the result is not left hanging.
        new ExceptionJsonParser(new IncrementalJsonParser()).Parse<AccountModel>("""{"instance_id":""", results.Add);
        new ExceptionJsonParser(new DefaultJsonParser()).Parse<AccountModel>("""{"instance_id":4}""", results.Add);
        Assert.Equal(new int?[] { null, 4 }, results.Select(account => account?.InstanceId));
        Assert.StartsWith("Failed to parse RTC data (", Assert.Single(Logged));
    }

    static List<string> Walk(FullJsonIncrementalParsable view, bool rootAccess)
    {
        var found = new List<string>();
        using IEnumerator<string> keys = view.GetIncrementalKeyEnumerator(rootAccess);
        while (keys.MoveNext())
        {
            found.Add(keys.Current);
            view.SkipEntry();
        }
        return found;
    }

    /// <summary>
    /// ParseFromRoot hands Parse the root of the reply and not the value of "err", which is why the
    /// code 5 beside it is found.
    /// </summary>
    sealed class RootErrorParser : GSParser<GSError>
    {
        public string Key => "err";
        public bool ParseFromRoot => true;
        public GSError Parse(IParsable input) => input.ToObject<PlatformError>()!;
    }

    [DataContract]
    sealed class Outer
    {
        [DataMember(Name = "count")] public int Count { get; set; }
        [DataMember(Name = "name")] public string? Name { get; set; }
        [DataMember(Name = "ids")] public long[]? Ids { get; set; }
        [DataMember(Name = "inner")] public Inner? Inner { get; set; }
    }

    [DataContract]
    sealed class Inner
    {
        [DataMember(Name = "level")] public int Level { get; set; }
    }
}
