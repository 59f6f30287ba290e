/*
 * Supplies the level warning screen with a sample question, with 15 as the text's parameter and a
 * callback that does nothing.
 */
namespace Vantro.Orvex.Starbase;

public class LevelUpWarningViewControllerSample : ScreenSample
{
    public override object Make() => MessageBoxContext.Question(new LocaleTextContext("warning_level_title", "starbase_modules"),
        new LocaleTextContext("warning_level_station", "starbase_modules", [15]), static () => { });
}
