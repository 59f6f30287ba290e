using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>The modules of the player's station: which of them stand, and whether the next level is there that others may ask for.</summary>
public sealed class StationSheet : Behaviour, IDataContextProvider
{
    [Stored] BaseListContainer _modules;
    [Stored] BaseListContainer _needs;
    [Stored] ModuleFunctionWidget _function;

    int _explained;

    protected override void OnStarted()
    {
        var modules = OrvexApp.Service<StarbaseService>().GetStarbaseDetailedData()!.AllModules.Values.OrderByDescending(static module => module.CurrentLevel)
            .ThenBy(static module => module.ModuleID).Take(4).ToList();
        _modules.ClearAndGenerateContents(this, modules);
        foreach (var view in _modules.Instances)
            view.GetComponent<ModuleLockedStatusWidget>().Present(this, view.Context);
        _needs.ClearAndGenerateContents(this, modules.Select(static (module, i) => new ModuleRequirement(module, i % 2 == 0 ? 1 : module.CurrentLevel + 2)).ToList());
        _function.Present(this, new ModuleDataContext(StarbaseManager.Instance, modules.FirstOrDefault()));
    }

    /// <summary>What the next module has to say once it stands.</summary>
    public void Explain()
    {
        var all = StarbaseManager.Instance.Explanations;
        SectionID.SlideShowDialog.Enter(all[_explained++ % all.Count]);
    }
}
