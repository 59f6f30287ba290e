using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.WaveDefense;

/// <summary>How far the wave defense of a system is.</summary>
[NotBuilt]
public class WaveDefenseStatusWidget : Widget<WaveDefenseData>;
