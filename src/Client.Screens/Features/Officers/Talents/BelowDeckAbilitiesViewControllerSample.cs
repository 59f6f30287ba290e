using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Officers;

public sealed class BelowDeckAbilitiesViewControllerSample : ScreenSample
{
    public override object Make() => OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!.Items
        .Select(static item => item.Officer.BelowDeckAbility as IBuffData).Where(static ability => ability != null).Take(7).ToList();
}
