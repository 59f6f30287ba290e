/*
 * Loads each module in a routine of its own, so a slow one doesn't hold up the other rows. Once
 * loaded, it is copied for each level, and ModuleModel.ShowAlone gets the copy and its level.
 */
using System.Collections;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Shows modules of the station at each of their stages, a row for each.</summary>
public sealed class ModuleSheet : Behaviour
{
    [Stored] AssetBundleResource[] modules = [];
    [Stored] int[] levels = [1, 3, 6, 10, 15];
    [Stored] Vector2 step = new(11, 11);

    protected override void OnStarted()
    {
        for (var i = 0; i < modules.Length; i++)
            StartRoutine(Show(modules[i], i));
    }

    IEnumerator Show(AssetBundleResource module, int row)
    {
        yield return WaitForLoadedResource.LoadAndWait(module, SceneObject, bootStrapLoad: true);
        for (var i = 0; i < levels.Length; i++)
        {
            var shown = Instantiate((SceneObject)module.LoadedResource!, Transform);
            // Centres the row on 0: five levels 11 apart stand at -22, -11, 0, 11 and 22. Each
            // further module lies 11 lower on Z.
            shown.Transform.LocalPosition = new Vector3((i - (levels.Length - 1) / 2f) * step.X, 0, row * -step.Y);
            ModuleModel.ShowAlone(shown, levels[i]);
        }
    }
}
