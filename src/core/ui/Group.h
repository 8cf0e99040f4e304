#pragma once

#include "platform/display/Container.h"

#include <string>
#include <string_view>

namespace olvara {

// Places its children in a column, a row or a grid of equal cells, anew with every child that comes or goes and with
// every setting. The first child that is measured gives the cells their size, unless a view sets it.
class Group : public Container {
public:
    static constexpr const char* VERTICAL_LAYOUT = "verticalLayout";
    static constexpr const char* HORIZONTAL_LAYOUT = "horizontalLayout";
    static constexpr const char* TILE_LAYOUT = "tileLayout";
    static constexpr const char* ROWS_ORIENTATION = "rowsOrientation";       // fills columns of requestedRows
    static constexpr const char* COLUMNS_ORIENTATION = "columnsOrientation"; // fills rows of requestedColumns

    // alignment: a key of AlignUtil by which a column or a row is aligned across.
    explicit Group(std::string layout, double gap = 0, std::string alignment = "alignNone");

    void addChildAt(const Ref<DisplayObject>& child, int index) override;
    void removeChild(const Ref<DisplayObject>& child, bool dispose = false) override;
    void draw(Canvas& canvas, const DrawState& state) override;
    void move(double x, double y); // to whole numbers
    void invalidate();             // lays out once at the start of the next frame, after a child has changed its size

    const std::string& layout() const { return layoutName; }
    void setLayout(std::string layout);
    const std::string& orientation() const { return direction; }
    int requestedRows() const { return rows; }
    void setRequestedRows(int count);
    int requestedColumns() const { return columns; }
    void setRequestedColumns(int count);

    double horizontalGap() const { return gaps.x; }
    double verticalGap() const { return gaps.y; }
    void setHorizontalGap(double gap);
    void setVerticalGap(double gap);
    double standardWidth() const { return cell.x; } // of a cell; 0: not known yet
    double standardHeight() const { return cell.y; }
    void setStandardWidth(double width);
    void setStandardHeight(double height);

private:
    void place(int first = 0);
    double columnWidth(const DisplayObject& child); // with the gap
    double rowHeight(const DisplayObject& child);

    std::string layoutName, alignment, direction = COLUMNS_ORIENTATION;
    int rows = 0, columns = 3;
    Point gaps, cell;
    bool isInvalid = false;
};

} // namespace olvara
