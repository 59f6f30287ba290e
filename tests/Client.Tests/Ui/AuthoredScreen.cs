using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Vantro.Client.Tests.Ui;

/// <summary>Makes a screen of a template that stands in the test itself. It knows the classes of the game and of the tests.</summary>
sealed class AuthoredScreen : IAssetSource
{
    readonly AuthoredFile file;

    AuthoredScreen(string xml) => file = AuthoredFile.Read("Screen", "Screen.xml", new MemoryStream(Encoding.UTF8.GetBytes(xml)), Fail)!;

    public static SceneObject Make(string xml)
    {
        var source = new AuthoredScreen(xml);
        var types = new ContentTypes([.. ClientCode.Assemblies, typeof(AuthoredScreen).Assembly]);
        return EngineObject.Instantiate(new ContentLoader(types, source, Fail).LoadTemplate("Screen")!);
    }

    AuthoredFile? IAssetSource.Open(string id) => id == "Screen" ? file : null;

    IEnumerable<string> IAssetSource.FilesIn(string folder) => [];

    string? IAssetSource.TemplateOf(string element) => null;

    object? IAssetSource.Load(string id, Type type) => null;

    static void Fail(ContentFault fault) => throw new InvalidDataException(fault.ToString());
}
