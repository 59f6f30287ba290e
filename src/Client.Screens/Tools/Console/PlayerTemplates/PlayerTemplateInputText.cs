/*
 * Edits one text of a template, the level or the name according to StatsType, and hands it back as
 * typed; trimming and parsing are left to the controller's RetrieveData.
 */
using System.Globalization;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>The template's name, or the player's level.</summary>
public class PlayerTemplateInputText : PlayerTemplateObject
{
    [Stored] TextField _input;

    public override void Init() => _input.Changed.Add(_ => TellOfChange());

    public override void Clear() => _input.Text = "";

    public override void SetValue(PlayerTemplateModel model) =>
        _input.Text = StatsType == PlayerTemplateStatsType.PlayerLevel ? model.playerLevel.ToString(CultureInfo.InvariantCulture) : model.templateName ?? "";

    public override object RetrieveData() => _input.Text;
}
