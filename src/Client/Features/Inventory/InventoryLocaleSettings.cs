using System;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>What the inventory says: tabs, what stands in an empty one, the rewards of chests, and why a shield can't be raised.</summary>
public class InventoryLocaleSettings : SettingsAsset
{
    const string Category = "inventory";

    [Stored]
    InventoryLocaleTextContext[] _inventoryTabNoItemsContexts = Enumerable.Range(0, InventoryTabOptions.Length)
        .Select(static index => InventoryTabOptions.IndexToKey(index))
        .Select(static tab => new InventoryLocaleTextContext { Name = tab, Context = Text($"inventory_empty_{tab}") }).ToArray();
    [Stored(Optional = true)] GenericRewardContext? _lootChestRewardContext;
    [Stored] GenericButtonContext _tabButtonContext = Button("inventory_tab_{0}");
    [Stored] LocaleTextContext _peaceShieldCannotActivateTitle = Text("shield_refused_title");
    [Stored] LocaleTextContext _peaceShieldCannotActivateDescription = Text("shield_refused_shorter");
    [Stored] LocaleTextContext _peaceShieldCannotActivatePendingBattleDescription = Text("shield_refused_battle");
    [Stored] LocaleTextContext _peaceShieldCannotActivateTerritoryCaptureDescription = Text("shield_refused_territory");
    [Stored] LocaleTextContext _peaceShieldAlreadyActiveTitle = Text("shield_replace_title");
    [Stored] LocaleTextContext _peaceShieldAlreadyActiveDescription = Text("shield_replace");
    [Stored] GenericButtonContext _peaceShieldCannotActivateButton = new() { OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext("shared_ok_caps", "shared_common") };
    [Stored] LocaleTextContext _leaveChestSummaryTitle = Text("chest_summary_leave_title");
    [Stored] LocaleTextContext _leaveChestSummaryMessage = Text("chest_summary_leave");
    [Stored] LocaleTextContext _chestsLimitInfoTitleContext = Text("chests_limit_title");
    [Stored] LocaleTextContext _chestsLimitInfoMessageContext = Text("chests_limit");

    MessageBoxContext? _leaveChestSummaryWarningMessageContext;

    /// <summary>A text for a tab, which is named by its key.</summary>
    [Serializable]
    public class InventoryLocaleTextContext
    {
        [Stored] public string Name = "";
        [Stored] public LocaleTextContext Context = new();
    }

    /// <summary>The screen on which chests open.</summary>
    public GenericRewardContext LootChestRewardContext => _lootChestRewardContext != null ? _lootChestRewardContext : _lootChestRewardContext = Create<GenericRewardContext>();
    public GenericButtonContext TabButtonContext => _tabButtonContext;
    public LocaleTextContext PeaceShieldCannotActivateTitle => _peaceShieldCannotActivateTitle;
    public LocaleTextContext PeaceShieldCannotActivateDescription => _peaceShieldCannotActivateDescription;
    public LocaleTextContext PeaceShieldCannotActivatePendingBattleDescription => _peaceShieldCannotActivatePendingBattleDescription;
    public LocaleTextContext PeaceShieldCannotActivateTerritoryCaptureDescription => _peaceShieldCannotActivateTerritoryCaptureDescription;
    public LocaleTextContext PeaceShieldAlreadyActiveTitle => _peaceShieldAlreadyActiveTitle;
    public LocaleTextContext PeaceShieldAlreadyActiveDescription => _peaceShieldAlreadyActiveDescription;
    public GenericButtonContext PeaceShieldCannotActivateButton => _peaceShieldCannotActivateButton;
    public LocaleTextContext ChestsLimitInfoTitleContext => _chestsLimitInfoTitleContext;
    public LocaleTextContext ChestsLimitInfoMessageContext => _chestsLimitInfoMessageContext;

    /// <summary>One box for all: whoever shows it says what its answer does.</summary>
    public MessageBoxContext LeaveChestSummaryWarningMessageContext
    {
        get
        {
            if (_leaveChestSummaryWarningMessageContext == null)
            {
                _leaveChestSummaryWarningMessageContext = MessageBoxContext.Message(_leaveChestSummaryTitle, _leaveChestSummaryMessage);
                _leaveChestSummaryWarningMessageContext.ButtonMode = MessageBox.ButtonLayoutMode.OkCancel;
            }

            return _leaveChestSummaryWarningMessageContext;
        }
    }

    public LocaleTextContext? GetTabNoItemsContext(int index) => _inventoryTabNoItemsContexts.ElementAtOrDefault(index)?.Context;
    public LocaleTextContext? GetTabNoItemsContext(string key) => GetTabNoItemsContext(InventoryTabOptions.KeyToIndex(key));

    static LocaleTextContext Text(string identifier) => new(identifier, Category) { OverrideBaseIdentifier = true };
    static GenericButtonContext Button(string identifier) => new() { OverrideLabelConfiguration = true, MainTextContext = Text(identifier) };
}
