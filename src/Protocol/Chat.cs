namespace Solvira.ApiTypes.Chat;

/// <summary>One page of a conversation, newest first. An empty one is the last.</summary>
public class ChatHistoryResponse
{
    public ChatMessage[]? history;
}

public class ChatMessage
{
    public string? chat_id;

    /// <summary>"user" for the player's lines, "assistant" for the character's.</summary>
    public string? role;
    public string? content;
    public string? timestamp;
}

public class ChatCountResponse
{
    public int count;
    public string? date_from;
    public string? date_to;
}

/// <summary>The number of the player's lines by character.</summary>
public class ChatCountAllResponse : Dictionary<string, int>;

public class DailyChatCountResponse
{
    public int count;
}

/// <summary>What a character's profile knows, by category.</summary>
public class ProfileKeywordsResponse
{
    public Dictionary<string, List<ProfileKeyword>>? categories;
}

public class ProfileKeyword
{
    public string? keyword_id;
    public string? story_id;
    public bool unlocked;

    /// <summary>A keyword of which nothing is said has no reward left to offer.</summary>
    public bool claimed = true;
}

public class ClaimProfileKeywordRewardRequest
{
    public string? character_id;
    public string? keyword_id;
    public string? category;
}

public class ConversationReportRequest
{
    public string? character_id;
    public int diamond_price;
    public string? language;
}

public class ConversationReportResponse
{
    /// <summary>Null when the report was written.</summary>
    public string? status;
    public ReportListItem? report;
}

public class ReportListResponse
{
    public ReportListItem[]? reports;
}

public class ReportListItem
{
    public string? report_id;
    public string? character_id;
    public string? title;
    public string? timestamp;
}

/// <summary>What the server reads out of the player's conversation with a character.</summary>
public class ConversationReport
{
    public RelationshipOverview? relationship_overview;
    public RelationshipMetrics? relationship_metrics;
    public BestMoment? best_moment;
    public CommunicationPattern? communication_pattern;
    public PsychologicalDiagnosis? psychological_diagnosis;
    public AnalystsConclusion? analysts_conclusion;
}

public class RelationshipOverview
{
    public string? title;
    public string[]? keywords;
}

/// <summary>Scores, written as texts.</summary>
public class RelationshipMetrics
{
    public string? sweetness;
    public string? trust;
    public string? chemistry;
}

public class BestMoment
{
    public string? quote;
}

public class CommunicationPattern
{
    public string? initiative_and_responsiveness;
    public string? linguistic_intimacy;
}

public class PsychologicalDiagnosis
{
    public string? ai_perspective_on_user;
    public string? attachment_and_trust;
}

public class AnalystsConclusion
{
    public string? sustainability;
    public string? advice;
}
