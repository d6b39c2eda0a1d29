/*
 * Fetches one conversation report by its id and lays it out as title, keywords, metrics and text
 * sections. The presenter starts the request when the window opens and calls UpdateUI once it has
 * ended, with null if it failed. The window begins with its loading placeholder, and UpdateUI
 * changes that for either the report or the failure note. Parts missing from a report are
 * tolerated and become empty texts, zero shares or no keywords.
 */
using System.Globalization;
using Solvira.ApiTypes.Chat;
using Solvira.Net;
using Solvira.UI;

namespace Solvira.Home.Windows.DialogueReportDetail;

public sealed record DialogueReportDetailArgs : IWindowArgs<DialogueReportDetailPresenter>
{
    public string ReportId { get; set; } = "";
}

public sealed class DialogueReportDetailModel : WindowModel
{
    public string ReportId { get; set; } = "";

    public ConversationReport? ReportData { get; set; }
}

/// <summary>Shows what somebody made of a conversation.</summary>
public sealed class DialogueReportDetailPresenter : WindowPresenter<DialogueReportDetailWindow, DialogueReportDetailModel, DialogueReportDetailArgs>
{
    protected override void OnInitialize(DialogueReportDetailArgs args)
    {
        Model.ReportId = args.ReportId;
        // The request is not awaited, so the window opens at once with its placeholder.
        LoadReportDetail().Forget();
    }

    private async Task LoadReportDetail()
    {
        if (Model.ReportId.Length == 0)
            return;
        try
        {
            Model.ReportData = await DiContainer.Get<IApiRepository>()!.GetDialogueReportDetail(Model.ReportId);
        }
        catch (HttpRequestException error)
        {
            // ReportData stays null after a failed request, and UpdateUI turns that null into the
            // failure note.
            Log.Warning("Failed to load report detail: " + error.Message);
        }

        // The player may have closed the window while the request ran, and its view must not be
        // touched then.
        if (IsValid)
            View.UpdateUI(Model.ReportData);
    }
}

public sealed class DialogueReportDetailWindow : WindowBase, ITemplate
{
    private readonly Node _loading = Kit.Loading(5);
    private readonly Node _failed = Kit.Text(Text(DialogueReportKeys.NotLoaded), Theme.Body, Theme.Quiet, TextAlign.Center).High(200);
    private readonly Node _report;
    /// <summary>
    /// Texts from the report are shown without reading tags, so markup within them has no effect on
    /// the layout.
    /// </summary>
    private readonly Label _relationshipTitleText = new() { ReadsTags = false };
    private readonly Node _keywordContainer = Kit.Row(Gap.S);
    private readonly Node _keywordContainerNextLine = Kit.Row(Gap.S);
    private readonly Metric _sweetness = new(DialogueReportKeys.SweetnessIndex);
    private readonly Metric _trust = new(DialogueReportKeys.TrustIndex);
    private readonly Metric _chemistry = new(DialogueReportKeys.TikitakaIndex);
    private readonly Label _bestMomentsText = new() { ReadsTags = false };
    private readonly Label _psychologicalDiagnosisText = new() { ReadsTags = false };
    private readonly Label _communicationPatternText = new() { ReadsTags = false };
    private readonly Label _analystsConclusionText = new() { ReadsTags = false };
    private readonly Node _bestMoment;

    private DialogueReportDetailWindow()
    {
        _bestMoment = Kit.Section(Text(DialogueReportKeys.Section3BestMoments), Kit.Card(Kit.Text(_bestMomentsText, Theme.Letter with { Size = 42 })));
        // Index 1 takes the second vertical group found in the section, so this line depends on
        // how Kit.Section and Kit.Card nest their groups. A change to either can move the padding
        // to another node.
        _bestMoment.GetAll<VerticalGroup>()[1].Padding = new Padding(Gap.L, Gap.M);
        _report = Kit.Column(
            Gap.M,
            Kit.Text(_relationshipTitleText, Theme.Display with { Size = 60 }, align: TextAlign.Center),
            Kit.Column(Gap.S, _keywordContainer, _keywordContainerNextLine),
            Kit.Section(Text(DialogueReportKeys.Section2RelationshipVisualization), _sweetness.Node, _trust.Node, _chemistry.Node),
            _bestMoment,
            Section(DialogueReportKeys.Section4CharacterPsych, _psychologicalDiagnosisText),
            Section(DialogueReportKeys.Section5CommPattern, _communicationPatternText),
            Section(DialogueReportKeys.Section6AnalystReview, _analystsConclusionText));
        _keywordContainer.Get<HorizontalGroup>()!.Align = _keywordContainerNextLine.Get<HorizontalGroup>()!.Align = Align.Middle;
        // Only the loading placeholder is left visible until UpdateUI runs.
        _report.Active = _failed.Active = false;
    }

    public static Node Build()
    {
        var window = new DialogueReportDetailWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(Text(DialogueReportKeys.ConversationReport), window.CloseButton, Kit.List(new(), Gap.S, window._loading, window._failed, window._report)));
    }

    /// <summary>Fills each section for which the report has something. Without a report it says so.</summary>
    public void UpdateUI(ConversationReport? report)
    {
        (_loading.Active, _failed.Active, _report.Active) = (false, report == null, report != null);
        if (report == null)
            return;
        _relationshipTitleText.Text = report.relationship_overview?.title ?? "";
        // The keywords are measured against the width of the report, so it has to be active by
        // now, as the assignment at the top of this method sees to.
        BindKeywords(report.relationship_overview?.keywords ?? []);
        _sweetness.Show(report.relationship_metrics?.sweetness);
        _trust.Show(report.relationship_metrics?.trust);
        _chemistry.Show(report.relationship_metrics?.chemistry);
        _bestMomentsText.Text = report.best_moment?.quote ?? "";
        // Without a quote the whole section goes, heading included, instead of showing an empty
        // card.
        _bestMoment.Active = _bestMomentsText.Text.Length > 0;
        _psychologicalDiagnosisText.Text = Points(report.psychological_diagnosis?.ai_perspective_on_user, report.psychological_diagnosis?.attachment_and_trust);
        _communicationPatternText.Text = Points(report.communication_pattern?.initiative_and_responsiveness, report.communication_pattern?.linguistic_intimacy);
        _analystsConclusionText.Text = Points(report.analysts_conclusion?.sustainability, report.analysts_conclusion?.advice);
    }

    private static Words Text(string key) => (LOCALIZATION_DATA_TABLE.DialogueReport, key);

    private static Node Section(string heading, Label text)
    {
        Node card = Kit.Card(Kit.Text(text));
        card.Get<VerticalGroup>()!.Padding = new Padding(Gap.L, Gap.M);
        return Kit.Section(Text(heading), card);
    }

    /// <summary>
    /// Sets both points as dashed lines with an empty line between them: "Calm" and "Ask more" give
    /// "- Calm", a gap and "- Ask more". A null adds no text after its dash.
    /// </summary>
    private static string Points(string? first, string? second) => $"- {first}\n\n- {second}";

    /// <summary>Puts the keywords on a line, and from the first that doesn't fit on a second one.</summary>
    private void BindKeywords(string[] keywords)
    {
        // Both lines are emptied first, so a second call replaces the keywords and doesn't add to
        // them.
        _keywordContainer.DestroyChildren();
        _keywordContainerNextLine.DestroyChildren();
        // The report was hidden until just now. The layout is rebuilt so that the width read next
        // is the present one.
        _report.RebuildLayout();
        float left = _report.Width;
        Node line = _keywordContainer;
        foreach (string keyword in keywords)
        {
            var label = new Label { ReadsTags = false, Text = keyword, Wraps = false };
            Node chip = Kit.Row(0, Kit.Text(label, Theme.Label)).On(Surfaces.Well(36), new Padding(28, 16));
            line.Add(chip);
            // The 56 is the chip's padding of 28 on its left and right. Change both together, or
            // chips will break too early or too late.
            float width = label.Measure(keyword).X + 56;
            // The chip is already on the line, so a count above 1 means that others stand before
            // it. A first keyword that is too wide stays, since moving it would leave the first
            // line empty. After the break the line is never switched back, which keeps the
            // keywords in order, and the second line takes all the rest.
            if (line == _keywordContainer && width > left && line.Children.Count > 1)
                chip.MoveTo(line = _keywordContainerNextLine);
            // With 600 free and a gap of 10, chips of 300 and 250 leave 290 and then 30, so a
            // third of 200 moves down.
            left -= width + Gap.S;
        }

        // An unused second line is hidden, so that it takes no room in the column.
        _keywordContainerNextLine.Active = line == _keywordContainerNextLine;
    }

    /// <summary>A share with its bar.</summary>
    private sealed class Metric
    {
        private readonly Gauge _slider = new() { Color = Theme.Calm };
        private readonly Label _text = new();

        /// <summary>
        /// The name is a localization key, not the text that is shown.
        /// </summary>
        public Metric(string name) => Node = Kit.Column(Gap.XS, Kit.Row(Gap.S, Kit.Text(Text(name), Theme.Label).Wide(), Kit.Text(_text, Theme.Label)), Kit.Progress(_slider, 18));

        public Node Node { get; }

        public void Show(string? metric)
        {
            // The server writes a point wherever the player lives.
            float share = float.TryParse(metric, CultureInfo.InvariantCulture, out float value) ? value : 0;
            // Expects a share from 0 to 1 and doesn't clamp it. A metric that is missing or not a
            // number has become 0 by now.
            _slider.Value = share;
            // The text is rounded to two decimals while the bar keeps the exact share: "0.85"
            // shows as 85%, a missing metric as 0%.
            _text.Text = string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(share * 100, 2)}%");
        }
    }
}
