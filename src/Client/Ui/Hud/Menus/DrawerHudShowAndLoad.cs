using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The drawer leads to the same places from every section: those for which the columns have no button. What a column will have is in the drawer until the player gets that column.</summary>
public class DrawerHudShowAndLoad : HUDLoadAndShow<HUDDrawerUIContext>
{
    [Stored] ThumbActions _thumbActions;
    [Stored] ThumbActions.Type[] _usedActions = [];

    public void SetUsedActions(IEnumerable<ThumbActions.Type> usedActions) => Context.DrawerContext.SetUsedActions(_thumbActions, usedActions, withUnbuilt: true);

    protected override void InitializeContext()
    {
        Context = new HUDDrawerUIContext { UserData = LocalPlayer.Profile };
        Hear(ref HUDEvents.UnlockStateChangedEvent, ShowPlaces);
        Hear(ref UserProfileEvents.OnLocalUserLevelChangedEvent, OnLevelChanged);
        ShowPlaces();
    }

    void OnLevelChanged(int delta) => ShowPlaces();

    void ShowPlaces()
    {
        SetUsedActions(_usedActions.Concat(Scenes.FindAll<HudThumbButtonLoadAndShow>(true).Where(static column => !Hub.HudManager.IsUnlocked(column.Element))
            .SelectMany(static column => column.UsedActions)));
        if (Controller != null)
            Controller.RefreshAppearance();
    }
}
