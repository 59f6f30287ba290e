namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>A module of a template.</summary>
public class PlayerTemplateModule : PlayerTemplateGroupItem;
