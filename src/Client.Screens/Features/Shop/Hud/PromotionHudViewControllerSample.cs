/*
 * Makes a context of three empty elements; IsAlwaysVisible makes the event's evaluate to Ready,
 * not Hidden.
 */
namespace Vantro.Orvex.Promotions;

public sealed class PromotionHudViewControllerSample : ScreenSample
{
    public override object Make() => new PromotionHudViewControllerContext(new PromotionElement(), new PromotionElement(), new PromotionElement { IsAlwaysVisible = true });
}
