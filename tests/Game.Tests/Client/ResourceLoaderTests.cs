using System.Collections.Generic;
using System.Reflection;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class ResourceLoaderTests : AssetBench
{
    [Fact]
    public void APictureStaysWhereItIsStillShown()
    {
        Enter();
        AssetLibrary.PictureReader = _ => new Texture(4, 4);
        var picture = Reference("pictures/ships/talon");
        var (first, second) = (Make(), Make());
        first.Set(picture, true);
        second.Set(picture, true);
        StepUntil(() => second.Image.Texture != null, "the picture");
        Assert.NotNull(first.Image.Texture);

        first.Clear(true);
        Step(frames: 3);
        Assert.Null(first.Image.Texture);
        Assert.False(second.Image.Texture!.IsDestroyed);

        second.Clear(true);
        Step(frames: 3);
        Assert.False(picture.IsLoaded);
        first.Set(picture, true);
        StepUntil(() => first.Image.Texture != null, "the picture again");
    }

    [Fact]
    public void WhatCantBeLoadedIsReportedOnceAndShowsNothing()
    {
        Enter();
        var loader = Make();
        var errors = new List<string>();
        loader.OnResourceFailLoad += (_, error) => errors.Add(error);
        loader.Set(Reference("pictures/nothing"), true);
        Step(frames: 3);
        Assert.Contains("pictures/nothing", Assert.Single(errors));
        Assert.Null(loader.Image.Texture);
    }

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        base.Dispose();
    }

    private static ImageResourceLoader Make()
    {
        var image = new SceneObject("image", ui: true).AddComponent<RawImage>();
        var loader = image.SceneObject.AddComponent<ImageResourceLoader>();
        typeof(AbstractGraphicResourceLoader<RawImage>).GetField("_graphicComponent", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(loader, image);
        return loader;
    }
}
