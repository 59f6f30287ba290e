using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.SectionChange;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.HUD;

/// <summary>The drawer leads to the same places from every section.</summary>
public class DrawerHudShowAndLoad : HUDLoadAndShow<HUDDrawerUIContext>
{
    [Stored(Optional = true)] ThumbActions? _thumbActions;
    [Stored] ThumbActions.Type[] _usedActions = [];

    public void SetUsedActions(ThumbActions.Type[] usedActions) => Context.DrawerContext.SetUsedActions(_thumbActions!, usedActions);

    protected override void InitializeContext()
    {
        var modules = Hub.App.Services.GetService<StarbaseService>()?.AllModules ?? new Dictionary<int, ModuleData>();
        Context = new HUDDrawerUIContext
        {
            UserData = UserProfileManager.Instance.GetLocalUserProfile(),
            RefineryData = modules.GetValueOrDefault(ModuleIDConsts.RefineryModuleId),
            CommandData = modules.GetValueOrDefault(ModuleIDConsts.DrevanersBuildingId)
        };
        if (_thumbActions != null)
            SetUsedActions(_usedActions);
    }
}
