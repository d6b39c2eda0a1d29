using Solvira.ApiTypes.Purchase;

namespace Solvira.ApiTypes.User;

/// <summary>Who plays, and with what; the server makes an account for a user that it doesn't know.</summary>
public class UserSignInRequest
{
    public string? user_id;

    /// <summary>"guest", or the sign-in provider without ".com".</summary>
    public string? provider;
    public string? name;
    public string? email;
    public string? platform;
    public string? language;
    public string? version;

    /// <summary>The device's local time, "yyyy-MM-dd HH:mm:ss".</summary>
    public string? local_date;
    public string? push_token;
    public string? invite_code;
    public bool special_package_v2;
    public bool special_package_weekly;
}

public class UserSignInResponse
{
    public int last_login_reward_no;

    /// <summary>The date as it was claimed, "yyyy-MM-dd".</summary>
    public string? last_login_reward_date;
    public List<SpecialRewardItem>? special_rewards;
    public List<SpecialPackageItem>? special_packages;
    public List<SpecialPackageItem>? special_packages_v2;
    public List<string>? rewarded_ad_recovered;
    public bool login_ban;
    public string? latest_ios_version;
    public string? latest_android_version;
    public string? min_required_version;

    /// <summary>Where new versions are to be had, or nothing where there is no such page.</summary>
    public string? new_version_page;

    /// <summary>Proves who the player is until the next sign-in; see <see cref="Protocol.Headers.Session"/>.</summary>
    public string? session_token;
}

/// <summary>Where players can sign in besides as guests.</summary>
public class SignInProvidersResponse
{
    public List<SignInProviderInfo>? providers;
}

public class SignInProviderInfo
{
    /// <summary>"google" or "apple".</summary>
    public string? provider;

    /// <summary>What stands on the button.</summary>
    public string? name;
    public string? client_id;

    /// <summary>The page on which the player signs in.</summary>
    public string? authorization_endpoint;
}

/// <summary>What a player brings back from a provider. Only the server can exchange it for who they are.</summary>
public class ProviderCodeRequest
{
    public string? provider;
    public string? code;
    public string? code_verifier;
    public string? redirect_uri;

    /// <summary>The text whose hash the provider's token must hold, if one was sent.</summary>
    public string? nonce;
}

public class ProviderAccountResponse
{
    public string? user_id;
    public string? name;
    public string? email;

    /// <summary>This device's own key to the account.</summary>
    public string? key;
}

/// <summary>A reward that waits for the player and is shown once.</summary>
public class SpecialRewardItem
{
    public int reward_id;
    public string? reward_type;
    public int energy;
    public int coin;
    public int diamond;
    public int dialogue_ticket;
    public string? element_id;
    public string? issued;
}

public class SetPushTokenRequest
{
    public string? push_token;
}

public class UserChangeLanguageRequest
{
    public string? language;
}

public class UserResourcesResponse
{
    public int level;
    public int exp;
    public int exp_required;
    public int energy;
    public int coin;
    public int diamond;
    public int dialogue_ticket;
    public int skip_ads;

    /// <summary>The moment from which energy counts up.</summary>
    public string? last_updated;
    public string? energy_booster_until;
}

public class SetUserEnergyRequest
{
    public int energy;
}

public class SetUserCoinRequest
{
    public int coin;
}

public class SetUserLevelRequest
{
    public int level;
}

public class SetUserExperienceRequest
{
    public int exp;
}

/// <summary>Three balances as they are after an addition.</summary>
public class SetMultipleResourcesRequest
{
    public int exp;
    public int coin;
    public int energy;
}

public class SetUserMaxUnlockRegionLevelRequest
{
    public int max_unlocked_region_level;
}

public class LastDailyEnergyResponse
{
    public string? timestamp;
}

public class ClaimDailyEnergyRequest
{
    public int energy;
}

public class ClaimDailyEnergyResponse
{
    public int energy;
}

public class ClaimLevelUpResponse
{
    public string? status;
}

/// <summary>A merge item that the player has earned.</summary>
public class ClaimElementRewardsRequest
{
    public string? element_id;
    public string? element_name;
    public int amount;
}

public class PromotionCodeRequest
{
    public string? promotion_code;
}

public class PromotionCodeResponse
{
    /// <summary>"issued", "invalid", "not-started", "ended" or "already-issued".</summary>
    public string? status;
    public DateTime? start_date;
    public DateTime? end_date;
    public SpecialRewardItem? reward;
}

public class UserProfileResponse
{
    public string? name;
    public bool female;
    public bool gender_change_available;
}

public class SetProfileNameRequest
{
    public string? name;
}

public class SetProfileGenderRequest
{
    public bool female;
}

public class NewInviteCodeResponse
{
    public string? code;
}

public class InvitedUserListResponse
{
    public List<InvitedUserInfo>? invited;
}

/// <summary>A friend who came by the player's invitation, and how far they have played.</summary>
public class InvitedUserInfo
{
    /// <summary>Names the invitation when its reward is claimed.</summary>
    public string? code;
    public string? user_id;
    public string? user_name;
    public string? timestamp;
    public bool available;
    public bool claimed;

    /// <summary>1 when the reward is earned.</summary>
    public float progress;
}

public class ClaimInviteRewardResponse
{
    public string? status;
}

public abstract class UserGameMultipleDataResponseBase;

/// <summary>Documents of one kind by their keys. Each owner derives its own answer from it.</summary>
public abstract class UserGameMultipleDataResponse<T> : UserGameMultipleDataResponseBase
{
    public Dictionary<string, T> Datas = [];
}
