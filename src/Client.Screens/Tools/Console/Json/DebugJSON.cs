using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Text;
using ResponseRootData = Vantro.OrvexServer.Models.ResponseRootData;

namespace Vantro.Client.Tools;

/// <summary>Reads what servers have once answered by both ways that the client has: as a whole document, and as it comes in. Both must find the same.</summary>
public sealed class DebugJSON : Behaviour
{
    [Stored] string RootDataJSON = "";
    [Stored] string TreeNodeDictionaryJSON = "";
    [Stored] string DeployedFleetDictionaryJSON = "";
    [Stored] string AccountModelListJSON = "";
    [Stored] string DeployedFleetJSON = "";
    [Stored] Label _results;

    string json = "";

    protected override void OnEnabled() => BeginTest();

    public void BeginTest()
    {
        StopAllRoutines();
        _results.Text = "";
        StartRoutine(Run());
    }

    IEnumerator Run()
    {
        json = DeployedFleetJSON;
        yield return Test<DeployedFleetJSON>();
        json = RootDataJSON;
        yield return Test<ResponseRootData>();
        Tell("NetworkBufferStreams", PassThroughBuffers(json) == json);
        json = TreeNodeDictionaryJSON;
        yield return Test<Dictionary<long, TreeNode>>();
        json = DeployedFleetDictionaryJSON;
        yield return Test<Dictionary<long, DeployedFleetJSON>>();
        json = AccountModelListJSON;
        yield return Test<List<AccountModel>>();
    }

    /// <summary>A step a frame: the game goes on.</summary>
    IEnumerator Test<T>()
    {
        yield return null;
        string? whole = null, streamed = null;
        Guarded(() => whole = JsonParse.ToJson(new FullJsonNetParsable(json).ToObject<T>(), formatted: true));
        yield return null;
        Guarded(() =>
        {
            using var reader = new FullJsonIncrementalParsable(json);
            streamed = JsonParse.ToJson(reader.ToObject<T>(), formatted: true);
        });
        Tell(NameOf(typeof(T)), whole is { Length: > 2 } && whole == streamed);
    }

    static string PassThroughBuffers(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        using var stream = new NetworkBufferStream(bytes.Length, NetworkBufferPool.Instance);
        stream.Write(bytes);
        stream.Position = 0;
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    void Guarded(Action read)
    {
        try
        {
            read();
        }
        catch (FormatException e)
        {
            _results.Text += ToolSecrets.Hide("", e.Message) + "\n";
        }
    }

    void Tell(string name, bool works) => _results.Text += $"{(works ? "It works for" : "The readers differ for")} {name}\n";

    static string NameOf(Type type) => type.IsGenericType ? $"{type.Name.Split('`')[0]} of {Array.ConvertAll(type.GenericTypeArguments, static inner => inner.Name)[^1]}" : type.Name;
}
