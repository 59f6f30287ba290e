namespace Vantro.Orvex.Navigation;

/// <summary>What is owned of a resource, and what the course asks of it. What is missing is seen at once.</summary>
public class CourseCostWidget : Widget<ResourceCostData>
{
    [Stored] TextLocalizer _resource;
    [Stored] TextLocalizer _amount;
    [Stored] Color _enough = Color.White;
    [Stored] Color _missing = Color.White;

    protected override void OnDidBindContext()
    {
        _resource.SetContext(new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = [m_context.Spec.IdRefs.LocaId] });
        _amount.SetTextParameters(m_context.Owned?.Amount ?? 0, m_context.Cost.Amount);
        _amount.Target!.Color = m_context.CanAfford ? _enough : _missing;
    }
}
