namespace Vantro.Client.Tools;

/// <summary>Moves with the pages of its <see cref="PageWorkshop"/>.</summary>
public sealed class PagePanel : ScreenConfigurationStateHandlingComponent<PageWorkshop>;
