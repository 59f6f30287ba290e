using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>What the next level lacks first. When that is another module, it may be finished while the player looks, and is collected here.</summary>
public partial class ModuleConstructionViewController
{
    /// <summary>Stands below the list of all levels, where the others aren't seen.</summary>
    [Stored] BaseListContainer _firstMissing;
    ModuleData? _awaited;

    void ShowMissing()
    {
        var missing = StateOf(Module) == ScreenState.MissingRequirements ? Module.GetRequirements(ActionType.Upgrade)?.FirstOrDefault(static requirement => !requirement.IsMet) : null;
        Await((missing as Requirement)?.TargetModuleData);
        _firstMissing.ClearAndGenerateContents(this, missing == null ? new List<ActionRequirement>() : [missing]);
    }

    void Await(ModuleData? module)
    {
        if (module == _awaited)
            return;
        _awaited?.DirtyFlagsObservable.Unsubscribe(OnAwaitedChanged);
        _awaited = module;
        _awaited?.DirtyFlagsObservable.Subscribe(OnAwaitedChanged, ModuleData.DirtyFlagsConsts.BuildStatus);
    }

    void OnAwaitedChanged(int dirtyFlags) => RefreshCanvas();
}
