using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Actions;

[NotBuilt]
public class ActionLocaleSetting : SettingsAsset;
