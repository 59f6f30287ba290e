using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class HullInfoWidget : Widget<IShip>;
