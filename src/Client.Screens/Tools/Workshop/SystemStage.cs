using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Shows star systems as their maps do, one after the other, without a server.</summary>
public sealed class SystemStage : Behaviour
{
    const float SecondsForEach = 5;

    [Stored] int seed = 1;
    [Stored] AssetBundleResource[] stars = [];
    [Stored] AssetBundleResource[] planets = [];
    [Stored] AssetBundleResource[] skies = [];
    [Stored] UniverseLightModeManager starlight;
    [Stored] float starSize = 30;
    [Stored] float planetSize = 15;

    protected override void OnStarted()
    {
        var sky = Layers.Mask(BuildingBlock.UniverseSkyLayer);
        CameraUtility.CurrentSkyCamera!.CullingMask = sky;
        Camera.Main!.CullingMask = ~sky;
        starlight.SetSystemViewLight();
        StartRoutine(ShowAll());
    }

    IEnumerator ShowAll()
    {
        while (true)
        {
            ShowSystem(new Dice(seed++));
            yield return SecondsForEach;
            foreach (var piece in Transform.Children)
                Destroy(piece.SceneObject);
        }
    }

    void ShowSystem(Dice dice)
    {
        var hue = dice.Range(0f, 0.8f);
        StartRoutine(Show(skies[dice.Range(0, skies.Length)], Vector3.Zero, 1,
            [new("b_seed", seed), new("b_channelRHue", hue), new("b_channelGHue", hue + dice.Range(-0.12f, 0.12f)), new("b_channelBHue", hue + dice.Range(-0.2f, 0.2f))]));
        StartRoutine(Show(stars[dice.Range(0, stars.Length)], Vector3.Zero, starSize, []));
        var turn = dice.Range(0f, 6f);
        for (var i = 0; i < 6; i++)
        {
            turn += dice.Range(1.7f, 2.8f);
            var place = new Vector3(System.MathF.Cos(turn), 0, System.MathF.Sin(turn)) * (75 + i * 32);
            StartRoutine(Show(planets[(seed + i) % planets.Length], place, planetSize * dice.Range(0.66f, 1.33f),
                [new("u_maskRotation", dice.Range(0f, 360f)), new("u_maskOffsetU", dice.Range(-1f, 1f)), new("u_surfaceOffsetU", dice.Range(-1f, 1f)), new("u_detailTexVIndex", dice.Range(0, 9))]));
        }
    }

    IEnumerator Show(AssetBundleResource resource, Vector3 place, float size, KeyValuePair<string, object>[] parameters)
    {
        yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
        var block = Instantiate((SceneObject)resource.LoadedResource!, Transform).GetComponent<BuildingBlock>()!;
        block.Transform.LocalPosition = place;
        block.Transform.LocalScale = new Vector3(size);
        block.ImportParameters(parameters, BuildingBlockState.SystemView);
    }
}
