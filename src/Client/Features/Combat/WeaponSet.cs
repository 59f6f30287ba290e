using Vantro.Client.Core;

namespace Vantro.Orvex.Combat;

[NotBuilt]
public class WeaponSet;
