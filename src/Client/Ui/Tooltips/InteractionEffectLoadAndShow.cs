using Vantro.Client.Core;

namespace Vantro.Client.UI;

/// <summary>Answers a touch with a small effect.</summary>
[NotBuilt]
public class InteractionEffectLoadAndShow : GenericLoadAndShowUI;
