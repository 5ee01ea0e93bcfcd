/*
 * Lays out an icon, a token frame and an amount in a row, of which SetData shows either the icon
 * or the frame, depending on the counter. BuildTitled starts from the plain row and regroups its
 * label into a column with a title. SetData serves both layouts and can be called again to show
 * another reward.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Shows a reward or price: a currency or token icon with an amount.</summary>
public sealed class CurrencyCounter : Component
{
    public Label prefTxtCount = null!;

    /// <summary>A format string in which {0} is the amount. Empty shows only the amount.</summary>
    public string prefCountFormatStr = "";

    Image _prefIcon = null!;
    TokenFrame _prefToken = null!;
    /// <summary>
    /// Null unless made by BuildTitled, so SetData skips the title in a plain counter.
    /// </summary>
    Label? _prefTitle;

    /// <param name="size">The icon's size.</param>
    public static CurrencyCounter Build(Rect parent, Spot spot, float size)
    {
        Rect row = parent.Row(size * 0.2f, spot);
        Image icon = row.Place(Next(size, size), "Icon").GameObject.Add<Image>();
        TokenFrame token = TokenFrame.BuildPlain(row, Next(size, size));
        // The text is 0.6 of the icon's size but not below 27: an icon of 40 would give 24 and
        // gets 27.
        Label count = row.Bold("", MathF.Max(size * 0.6f, 27f), Next());
        return row.GameObject.Add<CurrencyCounter>(counter =>
        {
            counter._prefIcon = icon;
            counter._prefToken = token;
            counter.prefTxtCount = count;
        });
    }

    /// <summary>Builds a counter with the currency's name below the amount.</summary>
    public static CurrencyCounter BuildTitled(Rect parent, Spot spot, float size)
    {
        CurrencyCounter counter = Build(parent, spot, size);
        Rect texts = counter.Get<Rect>()!.Column(0f, Next());
        texts.Get<LayoutGroup>()!.Across = Align.Start;
        Label count = counter.prefTxtCount;
        // Moves the existing label instead of making another, so prefTxtCount still refers to the
        // one that SetData fills.
        count.Rect.MoveTo(texts);
        count.Look = count.Look with { Size = size * 0.48f };
        count.Align = Align.Start;
        counter._prefTitle = texts.Text("", 27f, Next());
        return counter;
    }

    /// <summary>
    /// Reads prefCountFormatStr on each call, so set the format first; a later change shows only
    /// after the next call. With "x{0}", a count of 5 reads "x5".
    /// </summary>
    public void SetData(LibCurrency.Counter counter)
    {
        string format = prefCountFormatStr == "" ? "{0}" : prefCountFormatStr;
        prefTxtCount.Text = format.Format(counter.count);
        _prefTitle?.Text = counter.IsToken() ? counter.GetData()!.meta.GetTitle() : counter.GetCurrency()?.GetTitle() ?? "";
        _prefToken.GameObject.SetActive(counter.IsToken());
        _prefIcon.GameObject.SetActive(!counter.IsToken());
        if (counter.IsToken())
        {
            _prefToken.SetData(counter.GetData()!);
        }
        else if (counter.GetCurrency() is { } currency)
        {
            _prefIcon.Picture = AddressManager.I.GetSprite(currency.iconPath);
        }
    }
}
